#pragma once

#include "engine/space/Camera.h"

namespace Vantorel::Museum {

// Keeps a moving object near the middle of the view, with more space in front of it than behind it.
class CameraFollow {
 public:
  // Fraction of the view in which the object can move without moving the camera.
  static constexpr float kDeadZone = 0.05f;

  using PointToLookAt = std::optional<Engine::Vec3>;

  CameraFollow(Engine::SpaceNode& followed, Engine::Vec3 offset);

  bool HasTarget() const { return static_cast<bool>(followed_); }
  // The point that is kept in the dead zone.
  Engine::Vec3 TrackedPoint() const { return followed_->WorldPosition() + offset_ + lookAhead_; }
  // Returns the point at which the camera should look after a frame of this length, or nullopt if the camera
  // doesn't have to move.
  PointToLookAt Step(const Engine::Camera& camera, float frameSeconds);

 private:
  void UpdateLookAhead(float frameSeconds);
  Engine::Ref<Engine::SpaceNode> followed_;
  Engine::Vec3 offset_, previousPosition_, lookAhead_{0};
};

}  // namespace Vantorel::Museum
