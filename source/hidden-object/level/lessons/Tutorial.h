#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/lessons/BaseMechanicsLesson.h"

namespace HiddenObject {

// The lessons, as the level and its panels ask for them. Each is a table of steps, which the TutorialStage
// plays; they are written in LevelPrompts.cpp, HelpBubbles.cpp, BoosterLessons.cpp and StoreLessons.cpp.
class Tutorial : public Engine::Object {
 public:
  using Place = Engine::Ref<Engine::RectNode>;

  enum class HelpType {
    TIME_DISPLAY,
    BONUS_BAR,
    MAX_BONUS,
    WATCH_AD,
    ENERGY_HUD,
    BUY_BOOSTER,
    WATCH_AD_MAX_BONUS,
    MAX_BOONUS_ZOOM,
    ENERGY_HUD_DEBUG
  };

  static Tutorial& Instance() { return Engine::Shared<Tutorial>(); }

  // At the panels before and after a level, which stay usable meanwhile: the level's own introduction, if it
  // has one, and what the host says there.
  void ShowLevelIntroText(Engine::RectNode& playButton);
  void DismissLevelIntroText() { HideLevelCompleteHelp(); }
  void TogglePlayBtnArrow(bool show, Engine::RectNode& btn);
  void ShowDoubleStarsButtonHelp(Engine::RectNode& doubleStarsBtn);
  // Calls back when it has been said.
  void ShowHomeButtonHelp(Engine::RectNode& btn, Action finishHomeBtnTutorial);
  // Points at the home button when `levelsComplete` or there is no other.
  void ShowLevelCompleteHelp(Place btn, bool levelsComplete, Place doubleStarsBtn,
                             Action onLevelCompleteTutorialFinished);
  void ShowLevelCompleteHomePrompt(int numStars, Engine::RectNode& homeButton);
  void HideLevelCompleteHelp();

  // On one thing of the level or of its start panel.
  void ShowHelp(HelpType helpType, Place helpItem, Action onTutHelpClosed, Place helpItem2 = {});
  void OnMaxBoostSelected();
  // Goes on from the help on double rewards.
  void WatchAdMaxBonus(Engine::RectNode& helpItem, Engine::RectNode& helpItem2);

  // During play.
  BaseMechanicsLesson baseMechanics;
  void UpdateLinkages(const Linkages& level) { level_ = level; }
  void showBaseMechanicsTutorial(Action onClosed) { baseMechanics.Show(level_, std::move(onClosed)); }
  // The first use of hint, keys, flashlight or scanner, which is free.
  void ShowPowerUpHelp(PowerUpType type);
  // For the first find only.
  void ShowGreatJobAfterHintUse();
  // Waits for the long press that opens the picker, and goes on with the second part when that is there.
  void ShowBoosterPickerTutorial(Action onFinished);
  void ShowBoosterPickerTutorial2(Engine::RectNode& panel);

  // At the first visit to a store, where something is given away; over for good with that gift.
  void ShowEnergyStoreTutorial(Engine::RectNode& panel);

  // Ends the lesson wholly and at once, and the praise that was to follow it.
  void hide();

  // Spare: nothing calls these at present.
  void ShowLevelCompleteHelp2();

 private:
  // Without a BoosterStoreItem there, it is over when all has been said.
  void ShowBoosterStoreTutorial(Engine::RectNode& helpItem, Action onClosed);

  Linkages level_;
  bool hintGreatJobSeen_ = false;
  Place homeBtn_;
  Action onLevelCompleteTutorialFinished_;
};

ENUM_NAMES(Tutorial::HelpType, TIME_DISPLAY, BONUS_BAR, MAX_BONUS, WATCH_AD, ENERGY_HUD, BUY_BOOSTER,
           WATCH_AD_MAX_BONUS, MAX_BOONUS_ZOOM, ENERGY_HUD_DEBUG)

}  // namespace HiddenObject
