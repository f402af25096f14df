#pragma once

#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/level/tutorials/BaseMechanicsTutorial.h"

namespace HiddenObject {

// Contains a function for each tutorial of the levels and their panels. A tutorial is a table of steps, which
// the TutorialStage plays. The tables are in LevelPrompts.cpp, HelpBubbles.cpp, BoosterTutorials.cpp,
// StoreTutorials.cpp and BaseMechanicsTutorial.cpp.
class Tutorial : public Engine::Object {
 public:
  using NodeRef = Engine::Ref<Engine::RectNode>;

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

  // Texts on the panels before and after a level. The player can use the panel while a text is shown.
  // ShowLevelIntroText() shows the introduction from the level's configuration, if there is one.
  void ShowLevelIntroText(Engine::RectNode& playButton);
  void DismissLevelIntroText() { HideLevelCompleteHelp(); }
  void TogglePlayBtnArrow(bool show, Engine::RectNode& playButton);
  void ShowDoubleStarsButtonHelp(Engine::RectNode& doubleStarsBtn);
  // Calls `onTextShown` when the text has been shown.
  void ShowHomeButtonHelp(Engine::RectNode& homeButton, Action onTextShown);
  // Points at the home button if `areAllLevelsComplete` is true or `doubleStarsBtn` is null. Otherwise points
  // at the button that doubles the stars.
  void ShowLevelCompleteHelp(NodeRef homeButton, bool areAllLevelsComplete, NodeRef doubleStarsBtn,
                             Action onLevelCompleteTutorialFinished);
  void ShowThatNoLevelIsLeft(Engine::RectNode& homeButton);
  void ShowLevelCompleteHomePrompt(int numStars, Engine::RectNode& homeButton);
  void HideLevelCompleteHelp();

  // Explains a part of the level or of its start panel, for example the clock.
  void ShowHelp(HelpType helpType, NodeRef helpItem, Action onTutHelpClosed, NodeRef secondHelpItem = {});
  void OnMaxBoostSelected();
  // Continues the tutorial about double rewards: explains that they can be combined with Max Bonus, a booster
  // that keeps the score multiplier at its maximum.
  void WatchAdMaxBonus(Engine::RectNode& doubleRewardsButton, Engine::RectNode& maxBonusButton);

  // The tutorials below are shown during play.
  BaseMechanicsTutorial baseMechanics;
  void UpdateLinkages(const TutorialContext& partsOfCurrentLevel) { levelParts_ = partsOfCurrentLevel; }
  void showBaseMechanicsTutorial(Action onClosed) { baseMechanics.Show(levelParts_, std::move(onClosed)); }
  // Introduces the hint, keys, flashlight or scanner booster. Its first use is free.
  void ShowPowerUpHelp(PowerUpType booster);
  // Praises the player when the first item is found in the level that introduces the hint. Further calls do
  // nothing.
  void ShowGreatJobAfterHintUse();
  // The tutorial about the booster picker, in which the player can exchange a booster for another one. The
  // first part waits until a long press on a button opens the picker. Then the second part explains the
  // picker.
  void ShowBoosterPickerTutorial(Action onFinished);
  void ShowBoosterPickerTutorial2(Engine::RectNode& openedPicker);

  // Opens the energy store and gives the player free energy. After that, the tutorial counts as seen.
  void ShowEnergyStoreTutorial(Engine::RectNode& startPanel);

  // Ends the current tutorial immediately. Praise that would follow it is cancelled, too.
  void hide();

  // Spare: not called in this repository, but code outside it may need this function.
  void ShowLevelCompleteHelp2();

 private:
  // Explains the booster store and gives the player a free booster. The tutorial ends when the player takes
  // this booster. `boosterInStore` is the card of the free booster in the store. If the card has no component
  // BoosterStoreItem, the tutorial ends after its last text.
  void ShowBoosterStoreTutorial(Engine::RectNode& boosterInStore, Action onClosed);

  TutorialContext levelParts_;
  bool hintGreatJobSeen_ = false;
  NodeRef homeBtn_;
  Action onLevelCompleteTutorialFinished_;
};

ENUM_NAMES(Tutorial::HelpType, TIME_DISPLAY, BONUS_BAR, MAX_BONUS, WATCH_AD, ENERGY_HUD, BUY_BOOSTER,
           WATCH_AD_MAX_BONUS, MAX_BOONUS_ZOOM, ENERGY_HUD_DEBUG)

}  // namespace HiddenObject
