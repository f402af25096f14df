/*
 * Takes the requests of the level and its panels and hands each to the group of lessons that
 * covers it. It adds the little that has to last between calls: the links of the current level,
 * whether the praise for a find was given, and the home button with its callback. Reports of what
 * the player did go through Teaching::Obeyed, which moves on only if the matching step is showing.
 */
#include "hidden-object/level/lessons/Tutorial.h"

#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/level/lessons/BoosterLessons.h"
#include "hidden-object/level/lessons/LevelPrompts.h"
#include "hidden-object/level/lessons/StoreLessons.h"
#include "hidden-object/level/lessons/Teaching.h"

namespace HiddenObject {

using namespace Engine;

void Tutorial::ShowLevelIntroText(RectNode& playButton) {
  LevelPrompts::ShowLevelIntroText(playButton);
}

void Tutorial::TogglePlayBtnArrow(bool show, RectNode& btn) {
  LevelPrompts::TogglePlayBtnArrow(show, btn);
}

void Tutorial::ShowEnergyStoreTutorial(RectNode& panel) {
  StoreLessons::ShowEnergyStoreTutorial(panel);
}

void Tutorial::ShowHelp(HelpType helpType, Place helpItem, Action onTutHelpClosed, Place helpItem2) {
  // The store lesson dereferences helpItem, so it must be set for BUY_BOOSTER; helpItem2 is
  // ignored there. Other types pass both on unchecked.
  if (helpType == HelpType::BUY_BOOSTER)
    return StoreLessons::ShowBoosterStoreTutorial(*helpItem, std::move(onTutHelpClosed));
  HelpBubbles::ShowHelp({helpType, helpItem, std::move(onTutHelpClosed), helpItem2});
}

void Tutorial::SetUpTutorialSceneItems(BaseMechanicsLesson::Items& items) {
  baseMechanics_.SetUp(items, AssetsManager::Instance().currentLevelConfigVo.artset);
}

// May be called at any find: unless the tap step is showing, nothing happens.
void Tutorial::onCorrectItemClicked() {
  Teaching::Obeyed(BaseMechanicsLesson::kTapStep);
}

void Tutorial::onZoomItemClicked() {
  Teaching::Obeyed(BaseMechanicsLesson::kZoomedTapStep);
}

void Tutorial::ShowPowerUpHelp(PowerUpType type) {
  // Uses the links from the last UpdateLinkages, so the level must have made that call before.
  BoosterLessons::ShowPowerUpHelp(type, level_);
}

void Tutorial::ShowGreatJobAfterHintUse() {
  // The exchange sets the flag and returns its old value, so the first call sees false and
  // praises, and later ones see true and do nothing.
  if (!std::exchange(hintGreatJobSeen_, true)) BoosterLessons::Praise(2);
}

void Tutorial::ShowBoosterPickerTutorial(Action onFinished) {
  BoosterLessons::ShowBoosterPickerTutorial(level_, std::move(onFinished));
}

void Tutorial::ShowBoosterPickerTutorial2(RectNode& panel) {
  BoosterLessons::ShowBoosterPickerTutorial2(panel);
}

void Tutorial::ShowDoubleStarsButtonHelp(RectNode& doubleStarsBtn) {
  LevelPrompts::ShowDoubleStarsButtonHelp(doubleStarsBtn);
}

void Tutorial::ShowHomeButtonHelp(RectNode& btn, Action finishHomeBtnTutorial) {
  LevelPrompts::ShowHomeButtonHelp(btn, std::move(finishHomeBtnTutorial));
}

void Tutorial::ShowLevelCompleteHelp(Place btn, bool levelsComplete, Place doubleStarsBtn,
                                     Action onLevelCompleteTutorialFinished) {
  // Both are kept for ShowLevelCompleteHelp2, which has no parameters of its own. The button must
  // be set, as it is dereferenced below, while doubleStarsBtn may be empty and then arrives as a
  // null pointer.
  homeBtn_ = btn;
  onLevelCompleteTutorialFinished_ = std::move(onLevelCompleteTutorialFinished);
  LevelPrompts::ShowLevelCompleteHelp(*btn, levelsComplete, doubleStarsBtn.Get());
}

void Tutorial::ShowLevelCompleteHelp2() {
  // Passes a copy of the callback, so the stored one remains for another call.
  if (homeBtn_) ShowHomeButtonHelp(*homeBtn_, onLevelCompleteTutorialFinished_);
}

void Tutorial::ShowLevelCompleteHomePrompt(int numStars, RectNode& homeButton) {
  LevelPrompts::ShowLevelCompleteHomePrompt(numStars, homeButton);
}

void Tutorial::HideLevelCompleteHelp() {
  // Lets the lesson leave with an animation and needs an existing stage, whereas hide() ends it at
  // once and copes without one.
  Teaching::Stage().AnimateOut();
}

void Tutorial::hide() {
  // Comes before the test for a stage, so that waiting praise is cancelled even when there is no
  // stage left to hide.
  BoosterLessons::CancelPraise();
  if (auto* stage = TutorialStage::Instance()) stage->hide();
}

}  // namespace HiddenObject
