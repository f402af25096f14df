#include "museum/world/characters/pose/SwayJoint.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::Lay(float passed) {
  constexpr float kDamping = 0.54f, kLongestStep = 1 / 30.f, kLeap = 1;
  if (most <= 0 || !renderer_ || !renderer_->mesh) return;  // the character wears nothing here
  const SpaceNode& parent = *Self().ParentInSpace();
  const Vec3 up = kUp * height, rest = TransformPoint(parent.ToWorld(), pivot + up);
  const float seconds = std::min(passed, kLongestStep);
  velocity_ += ((rest - top_) * stiffness - velocity_ * (kDamping * std::sqrt(stiffness))) * seconds;
  top_ += velocity_ * seconds;
  if (glm::distance(top_, rest) > kLeap) {
    top_ = rest;
    velocity_ = Vec3(0);
  }
  const Vec3 aside = glm::inverse(parent.WorldRotation()) * (top_ - rest);
  const float reach = std::abs(height) * std::tan(glm::radians(most)), way = glm::length(aside);
  const Quat tilt(DirectionOf(up), DirectionOf(up + aside * (way > reach ? reach / way : 1)));
  Self().SetLocalRotation(tilt * Self().LocalRotation());
  Self().SetLocalPosition(pivot + tilt * (Self().LocalPosition() - pivot));
}

}  // namespace Vantorel::Museum
