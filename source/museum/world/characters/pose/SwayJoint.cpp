#include "museum/world/characters/pose/SwayJoint.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::Lay(float passed) {
  constexpr float kDamping = 0.54f, kMaxSeconds = 1 / 30.f, kMaxDistance = 1;
  if (most <= 0 || !renderer_ || !renderer_->mesh) return;  // the character wears nothing here
  const SpaceNode& parent = *Self().ParentInSpace();
  const Vec3 up = kUp * height, restPosition = TransformPoint(parent.ToWorld(), pivot + up);
  const float seconds = std::min(passed, kMaxSeconds);
  const Vec3 acceleration = (restPosition - top_) * stiffness - velocity_ * (kDamping * std::sqrt(stiffness));
  velocity_ += acceleration * seconds;
  top_ += velocity_ * seconds;
  const bool wasPlacedElsewhere = glm::distance(top_, restPosition) > kMaxDistance;
  if (wasPlacedElsewhere) {
    top_ = restPosition;
    velocity_ = Vec3(0);
  }
  const Vec3 offset = glm::inverse(parent.WorldRotation()) * (top_ - restPosition);
  const float maxOffset = std::abs(height) * std::tan(glm::radians(most)), length = glm::length(offset);
  const float factor = length > maxOffset ? maxOffset / length : 1;
  const Quat tilt(DirectionOf(up), DirectionOf(up + offset * factor));
  Self().SetLocalRotation(tilt * Self().LocalRotation());
  Self().SetLocalPosition(pivot + tilt * (Self().LocalPosition() - pivot));
}

}  // namespace Vantorel::Museum
