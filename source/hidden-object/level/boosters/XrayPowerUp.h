#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// Turns the scene blue and shows nothing in it but the ghosts of the things to find.
class XrayPowerUp : public RevealingPowerUp {
 public:
  Engine::Ref<Engine::Particles> particles;
  // Warm colours turn green under the tint alone.
  Engine::Color tint, haze;
  FIELDS(particles, tint, haze)

 private:
  Engine::Motion Begin(double seconds) override;
  void End() override;

  Engine::Ref<Engine::ColorOverlay> colorFx_;
};

}  // namespace HiddenObject
