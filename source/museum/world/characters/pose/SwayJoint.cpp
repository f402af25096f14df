#include "museum/world/characters/pose/SwayJoint.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::ChangePose(float frameSeconds) {
  const bool isVisible = renderer_ && renderer_->mesh;
  if (most <= 0 || !isVisible) return;
  const Vec3 restPosition = TransformPoint(Self().ParentSpaceNode()->ToWorld(), pivot + kUp * height);
  SwingTowards(restPosition, frameSeconds);
  const Quat tilt = TiltTowardsLooseEnd(restPosition);
  Self().SetLocalRotation(tilt * Self().LocalRotation());
  Self().SetLocalPosition(pivot + tilt * (Self().LocalPosition() - pivot));
}

Quat SwayJoint::TiltTowardsLooseEnd(Vec3 restPosition) const {
  const float maxTiltDegrees = most;
  const float maxOffset = std::abs(height) * std::tan(glm::radians(maxTiltDegrees));
  const Vec3 offset = glm::inverse(Self().ParentSpaceNode()->WorldRotation()) * (looseEnd_ - restPosition);
  const float length = glm::length(offset), factor = length > maxOffset ? maxOffset / length : 1;
  const Vec3 up = kUp * height;
  return {DirectionOf(up), DirectionOf(up + offset * factor)};
}

void SwayJoint::SwingTowards(Vec3 restPosition, float frameSeconds) {
  constexpr float kDamping = 0.54f, kMaxSeconds = 1 / 30.f, kMaxDistance = 1;
  const float seconds = std::min(frameSeconds, kMaxSeconds);
  const Vec3 acceleration =
      (restPosition - looseEnd_) * stiffness - velocity_ * (kDamping * std::sqrt(stiffness));
  velocity_ += acceleration * seconds;
  looseEnd_ += velocity_ * seconds;
  const bool wasPlacedElsewhere = glm::distance(looseEnd_, restPosition) > kMaxDistance;
  if (!wasPlacedElsewhere) return;
  looseEnd_ = restPosition;
  velocity_ = Vec3(0);
}

}  // namespace Vantorel::Museum
