/*
 * Simulates the free end as a damped spring in world space, then tilts the node about its pivot
 * towards that end. The spring must advance first, because the tilt is computed from its new
 * position.
 */
#include "museum/world/characters/pose/SwayJoint.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::ChangePose(float frameSeconds) {
  const bool isVisible = renderer_ && renderer_->mesh;
  if (most <= 0 || !isVisible) return;
  const Vec3 restPositionOfFreeEnd =
      TransformPoint(Self().ParentSpaceNode()->ToWorld(), pivot + kUp * height);
  SwingFreeEndTowards(restPositionOfFreeEnd, frameSeconds);
  const Quat tilt = TiltFromRestPosition(restPositionOfFreeEnd);
  Self().SetLocalRotation(tilt * Self().LocalRotation());
  // Turning the position too keeps the pivot in place when the node's origin lies elsewhere.
  Self().SetLocalPosition(pivot + tilt * (Self().LocalPosition() - pivot));
}

Quat SwayJoint::TiltFromRestPosition(Vec3 restPositionOfFreeEnd) const {
  const float maxTiltDegrees = most;
  // With height 0.5 and most 10, the free end may shift by about 0.088.
  const float maxOffset = std::abs(height) * std::tan(glm::radians(maxTiltDegrees));
  const Vec3 offset =
      glm::inverse(Self().ParentSpaceNode()->WorldRotation()) * (freeEnd_ - restPositionOfFreeEnd);
  const float length = glm::length(offset), factor = length > maxOffset ? maxOffset / length : 1;
  const Vec3 up = kUp * height;
  return {DirectionOf(up), DirectionOf(up + offset * factor)};
}

void SwayJoint::SwingFreeEndTowards(Vec3 restPosition, float frameSeconds) {
  constexpr float kDamping = 0.54f, kMaxSeconds = 1 / 30.f, kMinTeleportDistance = 1;
  const float seconds = std::min(frameSeconds, kMaxSeconds);
  // Damping grows with the root of the stiffness, so the damping ratio is 0.54 / 2 = 0.27 for any
  // positive stiffness: the end swings past its rest position before it settles.
  const Vec3 acceleration =
      (restPosition - freeEnd_) * stiffness - velocity_ * (kDamping * std::sqrt(stiffness));
  velocity_ += acceleration * seconds;
  freeEnd_ += velocity_ * seconds;
  const bool wasCharacterTeleported = glm::distance(freeEnd_, restPosition) > kMinTeleportDistance;
  if (!wasCharacterTeleported) return;
  freeEnd_ = restPosition;
  velocity_ = Vec3(0);
}

}  // namespace Vantorel::Museum
