#pragma once

#include "hidden-object/level/LevelPart.h"
#include "hidden-object/level/panels/widgets/BtnActivatorToggle.h"
#include "hidden-object/level/panels/widgets/LevelCompleteStar.h"
#include "hidden-object/presentation/panels/ModalPanel.h"

namespace HiddenObject {

// Shown when the clock has won: go home, or watch an advertisement and try again.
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
  void animateOut(Action selectedAction);
};

}  // namespace HiddenObject
