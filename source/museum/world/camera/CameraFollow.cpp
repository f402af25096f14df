/*
 * Step first updates the look-ahead, then projects the tracked point into the view and returns a
 * new point to look at if the tracked point has left the dead zone. It has to be called once per
 * frame, because the speed is derived from the position at the previous call.
 */
#include "museum/world/camera/CameraFollow.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kMaxWalkSpeed = 5;  // units per second; a faster movement counts as a jump
constexpr float kSecondsAhead = 0.75f, kLookAheadRate = 2;
constexpr float kDepth = 10;
constexpr Vec2 kMiddle{0.5f, 0.5f};

}  // namespace

CameraFollow::CameraFollow(SpaceNode& followed, Vec3 offset)
    : followed_(followed), offset_(offset), previousPosition_(followed.WorldPosition()) {}

CameraFollow::PointToLookAt CameraFollow::Step(const Camera& camera, float frameSeconds) {
  if (frameSeconds <= 0) return std::nullopt;
  UpdateLookAhead(frameSeconds);
  const Vec2 viewportPosition = camera.WorldToViewport(TrackedPoint());
  const Vec2 nearestInDeadZone =
      glm::clamp(viewportPosition, kMiddle - kDeadZone / 2, kMiddle + kDeadZone / 2);
  const Vec2 distanceOutsideDeadZone = viewportPosition - nearestInDeadZone;
  if (distanceOutsideDeadZone == Vec2(0)) return std::nullopt;
  // The dead zone reaches from 0.475 to 0.525. A point at 0.6 is 0.075 outside, so the new centre
  // is 0.575.
  const Vec2 newViewCentre = kMiddle + distanceOutsideDeadZone;
  return camera.ViewportToWorld({newViewCentre, kDepth});
}

void CameraFollow::UpdateLookAhead(float frameSeconds) {
  const Vec3 position = followed_->WorldPosition();
  Vec3 velocity = (position - std::exchange(previousPosition_, position)) / frameSeconds;
  const bool wasTeleported = glm::length(velocity) > kMaxWalkSpeed;
  if (wasTeleported) velocity = Vec3(0);
  const Vec3 newLookAhead = kSecondsAhead * velocity;
  // The limit of 1 prevents overshooting in frames longer than half a second.
  lookAhead_ = Mix(lookAhead_, newLookAhead, std::min(kLookAheadRate * frameSeconds, 1.f));
}

}  // namespace Vantorel::Museum
