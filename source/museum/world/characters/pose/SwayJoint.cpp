#include "museum/world/characters/pose/SwayJoint.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::ChangePose(float frameSeconds) {
  const float maxTiltDegrees = most;
  const bool hasLoosePart = renderer_ && renderer_->mesh;
  if (maxTiltDegrees <= 0 || !hasLoosePart) return;
  const SpaceNode& parent = *Self().ParentSpaceNode();
  const Vec3 up = kUp * height, restPosition = TransformPoint(parent.ToWorld(), pivot + up);
  SwingTowards(restPosition, frameSeconds);
  const Vec3 offset = glm::inverse(parent.WorldRotation()) * (looseEnd_ - restPosition);
  const float maxOffset = std::abs(height) * std::tan(glm::radians(maxTiltDegrees)),
              length = glm::length(offset);
  const float factor = length > maxOffset ? maxOffset / length : 1;
  const Quat tilt(DirectionOf(up), DirectionOf(up + offset * factor));
  Self().SetLocalRotation(tilt * Self().LocalRotation());
  Self().SetLocalPosition(pivot + tilt * (Self().LocalPosition() - pivot));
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
