#pragma once

#include "engine/canvas/Particles.h"
#include "engine/canvas/effects/ColorOverlay.h"
#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// The X-ray booster. It makes the picture blue and shows only the items to find, which are slightly
// transparent.
class XrayPowerUp : public RevealingPowerUp {
 public:
  Engine::Ref<Engine::Particles> particles;
  // Colours for the background. With the tint alone, warm colours would look green, so the haze covers them.
  Engine::Color tint, haze;
  FIELDS(particles, tint, haze)

 private:
  Engine::Motion Begin(double durationSeconds) override;
  void End() override;

  Engine::Ref<Engine::ColorOverlay> colorFx_;
};

}  // namespace HiddenObject
