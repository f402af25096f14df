#pragma once

#include "hidden-object/level/boosters/RevealingPowerUp.h"

namespace HiddenObject {

// The flashlight booster. It makes the picture dark, except for a light that follows the finger. In the
// light, only the items to find are visible.
class FlashLightPowerUp : public RevealingPowerUp {
 public:
  std::shared_ptr<const Engine::Template> mask, beam;
  FIELDS(mask, beam)

 private:
  Engine::Motion Begin(double durationSeconds) override;
  void End() override;
  void CreateDarknessAndLight();
  void LetFingerMoveLightAndNotPicture();

  Engine::Ref<Engine::RectNode> mask_, beam_;
};

}  // namespace HiddenObject
