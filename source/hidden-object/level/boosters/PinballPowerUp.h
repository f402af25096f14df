#pragma once

#include "hidden-object/level/boosters/IPowerUp.h"

namespace HiddenObject {

// Shakes the scene, while the things to find stand still.
class PinballPowerUp : public IPowerUp {
 public:
  Engine::Vec2 strength{0, 0};
  FIELDS(strength)

 private:
  Engine::Motion Begin(double seconds) override;
  void End() override;

  // The scene is out of place only while it is drawn, so that a flip finds every layer where it belongs.
  void OnFrame() override;
  void OnLateFrame() override;

  Engine::Ref<Engine::RectNode> still_;
};

}  // namespace HiddenObject
