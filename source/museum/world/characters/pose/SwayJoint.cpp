#include "museum/world/characters/pose/SwayJoint.h"

#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::OnCreate() {
  renderer_ = Self().Get<MeshRenderer>();
}

void SwayJoint::HangStill() {
  if (!std::exchange(isTilted_, false)) return;
  Self().SetLocalPosition(place_);
  Self().SetLocalRotation(turn_);
}

void SwayJoint::OnLateFrame() {
  constexpr float kDamping = 0.54f, kLongestStep = 1 / 30.f, kLeap = 1;
  if (most <= 0 || !renderer_ || !renderer_->mesh) return;  // she has nothing there
  // A clip may lift and turn it.
  place_ = Self().LocalPosition();
  turn_ = Self().LocalRotation();
  isTilted_ = true;
  const SpaceNode& parent = *Self().ParentInSpace();
  const Vec3 up = kUp * height, rest = TransformPoint(parent.ToWorld(), pivot + up);
  const float seconds = std::min(static_cast<float>(GameClock().delta), kLongestStep);
  velocity_ += ((rest - top_) * stiffness - velocity_ * (kDamping * std::sqrt(stiffness))) * seconds;
  top_ += velocity_ * seconds;
  if (glm::distance(top_, rest) > kLeap) {
    top_ = rest;
    velocity_ = Vec3(0);
  }
  const Vec3 aside = glm::inverse(parent.WorldRotation()) * (top_ - rest);
  const float reach = std::abs(height) * std::tan(glm::radians(most)), way = glm::length(aside);
  const Quat tilt(DirectionOf(up), DirectionOf(up + aside * (way > reach ? reach / way : 1)));
  Self().SetLocalRotation(tilt * turn_);
  Self().SetLocalPosition(pivot + tilt * (place_ - pivot));
}

}  // namespace Vantorel::Museum
