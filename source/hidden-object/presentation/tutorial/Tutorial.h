#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/RectNode.h"
#include "engine/scene/Shared.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace HiddenObject {

// The lessons, as the level sees them: Shared<Tutorial>(). This one teaches nothing, and whoever waits for
// the end of a lesson is answered at once; one that does teach derives from it and is provided in its place.
class Tutorial {
 public:
  using Done = std::function<void()>;
  using Place = Engine::Ref<Engine::RectNode>;

  enum class HelpType { BONUS_BAR, MAX_BONUS, WATCH_AD, MAX_BOONUS_ZOOM };

  // What lessons point at.
  struct Linkages {
    Place bottomPanel, sceneBackground, zoom, hintButton;
    std::vector<Place> boosterButtons;
    Place clock, bonusBar;
  };

  virtual ~Tutorial() = default;

  // At the start panel.
  virtual void ShowLevelIntroText() {}
  virtual void DismissLevelIntroText() {}
  virtual void TogglePlayBtnArrow(bool /*show*/, Place /*button*/) {}
  virtual void ShowEnergyStoreTutorial() {}
  virtual void OnMaxBoostSelected() {}
  virtual void OnWatchSelected() {}
  virtual void WatchAdMaxBonus(Place /*helpItem*/, Place /*helpItem2*/) {}
  virtual void ShowHelp(HelpType, Place /*helpItem*/, Done onClosed, Place /*helpItem2*/ = {}) {
    Answer(onClosed);
  }

  // During play.
  virtual void SetUpTutorialSceneItems(const std::vector<std::string>& /*names*/) {}
  virtual void UpdateLinkages(const Linkages&) {}
  virtual void showBaseMechanicsTutorial() {}
  virtual void OnItemFound(const std::string& /*name*/) {}
  virtual void ShowPowerUpHelp(PowerUpType) {}
  virtual void ShowGreatJobAfterHintUse() {}
  virtual void ShowBoosterPickerTutorial(Place /*boosterPanel*/, Done onFinished) { Answer(onFinished); }

  // At the end of a level.
  // True when a lesson has begun that wants this button pressed before any other.
  virtual bool ShowDoubleStarsButtonHelp(Place) { return false; }
  virtual void ShowHomeButtonHelp(Place, Done onFinished) { Answer(onFinished); }
  virtual void ShowLevelCompleteHelp(Place, bool /*levelsComplete*/, Place /*doubleStars*/, Done onFinished) {
    Answer(onFinished);
  }
  virtual void ShowLevelCompleteHomePrompt(int /*numStars*/) {}
  virtual void HideLevelCompleteHelp() {}

  // For the banner of praise.
  virtual void showDisabledClone(bool /*allowClicking*/) {}
  virtual void hideDisabledClone() {}
  virtual std::string getPositiveFeedback() { return ""; }

  virtual void hide() {}

 private:
  static void Answer(const Done& done) {
    if (done) done();
  }
};

}  // namespace HiddenObject
