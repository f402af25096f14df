#pragma once

#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// Darkens the scene, in which a light that follows the finger shows nothing but the things to find.
class FlashLightPowerUp : public RevealingPowerUp {
 private:
  Engine::Motion Begin(double seconds) override;
  void HoldSound(bool held) override;
  void End() override;

  Engine::Ref<Engine::RectNode> mask_;
  LayerGuard night_;
};

}  // namespace HiddenObject
