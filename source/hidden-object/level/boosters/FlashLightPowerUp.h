#pragma once

#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// Darkens the scene, in which a light that follows the finger shows nothing but the things to find.
class FlashLightPowerUp : public RevealingPowerUp {
 public:
  std::shared_ptr<const Engine::Template> mask, beam;
  FIELDS(mask, beam)

 private:
  Engine::Motion Begin(double seconds) override;
  void End() override;

  Engine::Ref<Engine::RectNode> mask_, beam_;
};

}  // namespace HiddenObject
