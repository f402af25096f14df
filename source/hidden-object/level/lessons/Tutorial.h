#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/lessons/BaseMechanicsLesson.h"
#include "hidden-object/level/lessons/HelpBubbles.h"

namespace HiddenObject {

// The lessons, as the level and its panels call them: Shared<Tutorial>(). Each is a table of steps in this
// folder, which the TutorialStage plays; this keeps what they remember for the length of a run.
class Tutorial : public Engine::Object {
 public:
  using HelpType = HelpBubbles::HelpType;
  using Place = Engine::Ref<Engine::RectNode>;

  static Tutorial& Instance() { return Engine::Shared<Tutorial>(); }

  // At the start panel.
  void ShowLevelIntroText(Engine::RectNode& playButton);
  void DismissLevelIntroText() { HideLevelCompleteHelp(); }
  void TogglePlayBtnArrow(bool show, Engine::RectNode& btn);
  void ShowEnergyStoreTutorial(Engine::RectNode& panel);
  void ShowHelp(HelpType helpType, Place helpItem, Action onTutHelpClosed, Place helpItem2 = {});
  void OnMaxBoostSelected() { HelpBubbles::Obeyed(HelpType::MAX_BONUS); }
  void WatchAdMaxBonus(Engine::RectNode& helpItem, Engine::RectNode& helpItem2) {
    HelpBubbles::WatchAdMaxBonus(helpItem, helpItem2);
  }

  // During play. The items come in the order in which they will enter the tray.
  void SetUpTutorialSceneItems(BaseMechanicsLesson::Items& items);
  const std::string& tutSceneItem() const { return baseMechanics_.tutSceneItem(); }
  const std::string& tutZoomSceneItem() const { return baseMechanics_.tutZoomSceneItem(); }
  void UpdateLinkages(const Linkages& level) { level_ = level; }
  void showBaseMechanicsTutorial(Action onClosed) { baseMechanics_.Show(level_, std::move(onClosed)); }
  void onCorrectItemClicked();
  void onZoomItemClicked();
  void ShowPowerUpHelp(PowerUpType type);
  // For the first find only.
  void ShowGreatJobAfterHintUse();
  void ShowBoosterPickerTutorial(Action onFinished);
  void ShowBoosterPickerTutorial2(Engine::RectNode& panel);

  // At the end of a level.
  void ShowDoubleStarsButtonHelp(Engine::RectNode& doubleStarsBtn);
  void ShowHomeButtonHelp(Engine::RectNode& btn, Action finishHomeBtnTutorial);
  void ShowLevelCompleteHelp(Place btn, bool levelsComplete, Place doubleStarsBtn,
                             Action onLevelCompleteTutorialFinished);
  void ShowLevelCompleteHelp2();
  void ShowLevelCompleteHomePrompt(int numStars, Engine::RectNode& homeButton);
  void HideLevelCompleteHelp();

  // Ends the lesson wholly and at once, and the praise that was to follow it.
  void hide();

 private:
  Linkages level_;
  BaseMechanicsLesson baseMechanics_;
  bool hintGreatJobSeen_ = false;
  Place homeBtn_;
  Action onLevelCompleteTutorialFinished_;
};

}  // namespace HiddenObject
