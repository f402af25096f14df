#pragma once

#include "engine/canvas/Particles.h"
#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// Turns the scene blue and shows nothing in it but the ghosts of the things to find.
class XrayPowerUp : public RevealingPowerUp {
 public:
  Engine::Ref<Engine::Particles> particles;
  Engine::Color tint;
  FIELDS(particles, tint)

 private:
  Engine::Motion Begin(double seconds) override;
  void HoldSound(bool held) override;
  void End() override;
};

}  // namespace HiddenObject
