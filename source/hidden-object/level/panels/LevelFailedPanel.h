#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// The panel that opens when the time has run out and the level is lost. The player can return to the museum,
// or watch an advertisement to try again.
class LevelFailedPanel : public ModalPanel, protected LevelPart {
 public:
  Engine::Ref<BtnActivatorToggle> watchBtn;
  Engine::Ref<LevelCompleteStar> star;
  FIELDS_OF(ModalPanel, watchBtn, star)

  void watchAd();
  void loadHome() { animateOut(onGoHome); }
  METHODS(watchAd, loadHome)

  Action onGoHome, onRestart, onAdWatched;

 private:
  void OnStart() override;
  void OnShown() override { animateStarProgress(); }
  void animateStarProgress();
  void OnRewardGranted();
  // Closes the panel with an animation, and then runs the action.
  void animateOut(Action action);
};

}  // namespace HiddenObject
