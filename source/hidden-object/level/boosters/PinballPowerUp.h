#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// The pinball booster. It shakes the picture, while the items to find stay in place.
class PinballPowerUp : public IPowerUp {
 public:
  Engine::Vec2 strength{0, 0};
  FIELDS(strength)

 private:
  Engine::Motion Begin(double durationSeconds) override;
  void End() override;
  void AddBackgroundBehindShakingPicture();

  // OnLateFrame() moves the layers of the picture just before they are drawn, and OnFrame() moves them back.
  // So other code, such as a flip of the picture, finds them at their normal positions.
  void OnFrame() override;
  void OnLateFrame() override;

  Engine::Ref<Engine::RectNode> stillBackground_;
};

}  // namespace HiddenObject
