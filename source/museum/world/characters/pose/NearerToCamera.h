#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Draws a figure a little nearer to the camera than she is. Nobody sees the difference, but otherwise her
// shadow, which lies above the floor so that it is seen on rugs, would cover her feet, and the box on which a
// seat is painted would hide whoever sits there.
class NearerToCamera : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  float onSeats = 0.7f;
  FIELDS(body, onSeats)

  Engine::PoseOrder Order() const override { return Engine::PoseOrder::NearCamera; }
  void Lay(float seconds) override;

 private:
  void OnCreate() override { animation_ = Self().Get<CharacterAnimationManager>(); }

  Engine::Ref<CharacterAnimationManager> animation_;
  float nearer_ = 0;
};

}  // namespace Vantorel::Museum
