#pragma once

#include "engine/canvas/Graphic.h"
#include "game-bridge/RewardEffects.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// A panel before a backdrop of its own, beneath the HUD and the flights that lead there. It comes and goes by
// its own animations, and takes no answer while it pays or leaves.
class RewardScreen : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::RectNode> uiPanel, backdrop;
  FIELDS_OF(UiElementInstance, uiPanel, backdrop)

  void AnimateOut();
  METHODS_OF(UiElementInstance, AnimateOut)

 protected:
  using Sound = RenovationGame::RewardEffects::Sound;

  void OnCreate() override;  // out of sight until it comes

  static RenovationGame::RewardEffects& Effects() { return RenovationGame::RewardEffects::Current(); }

  Engine::Motion AnimateIn();
  // True only the first time.
  bool TakeAnswer();
  bool IsAnswered() const { return answered_; }
  // Shrinks the panel after the delay, and closes.
  void Leave(double delay = 0);

 private:
  bool answered_ = false;
  Engine::Motion growing_, dimming_;
};

}  // namespace Vantorel::Museum
