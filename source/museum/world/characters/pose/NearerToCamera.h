#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Draws a character a little nearer to the camera than it is, so that its shadow and its seat don't cover it.
// The player can't see the difference. The shadow lies a little above the floor to be visible on rugs, so it
// would cover the feet. A seat is a picture on a simple 3D shape, which would hide parts of a sitting
// character.
class NearerToCamera : public Engine::PoseLayer {
 public:
  Engine::Ref<Engine::SpaceNode> body;
  float onSeats = 0.7f;
  FIELDS(body, onSeats)

  Engine::PoseOrder PoseUpdateOrder() const override { return Engine::PoseOrder::NearCamera; }
  void ChangePose(float frameSeconds) override;

 private:
  void OnCreate() override { animation_ = Self().Get<CharacterAnimationManager>(); }

  Engine::Ref<CharacterAnimationManager> animation_;
  float nearer_ = 0;
};

}  // namespace Vantorel::Museum
