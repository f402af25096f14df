#pragma once

#include "engine/space/Pose.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"

namespace Vantorel::Museum {

// Draws a figure nearer to the camera than she is, which nobody sees. Else her shadow, which lies a little
// above the floor to be seen on rugs, would fall on her own feet, and the box on which a seat is painted
// would hide her.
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
