#pragma once

#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// Keeps something that moves near the middle of the view, with more room ahead of it than behind.
class CameraFollow {
 public:
  static constexpr float kDeadZone = 0.05f;  // of the view; within it she moves while the camera rests

  CameraFollow(Engine::SpaceNode& followed, Engine::Vec3 offset)
      : followed_(followed), offset_(offset), previous_(followed.WorldPosition()) {}

  bool HasTarget() const { return static_cast<bool>(followed_); }
  // What it keeps in the dead zone.
  Engine::Vec3 Aim() const { return followed_->WorldPosition() + offset_ + lookAhead_; }
  // What the camera should look at after a frame of that length; none while it may stay as it is.
  std::optional<Engine::Vec3> Step(const Engine::Camera& camera, float seconds);

 private:
  Engine::Ref<Engine::SpaceNode> followed_;
  Engine::Vec3 offset_, previous_, lookAhead_{0};
};

}  // namespace Vantorel::Museum
