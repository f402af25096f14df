#pragma once

#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// Darkens the scene, in which a light that follows the finger shows nothing but the things to find.
class FlashLightPowerUp : public RevealingPowerUp {
 public:
  float darkness = 1;  // outside the light, as a share of the night's
  FIELDS(darkness)

 private:
  Engine::Motion Begin(double seconds) override;
  void HoldSound(bool held) override;
  void End() override;

  Engine::Ref<Engine::RectNode> mask_;
};

}  // namespace HiddenObject
