/*
 * Lets a point in the world follow the resting place of the top like a damped spring, and tilts
 * the node towards it.
 */
#include "museum/world/characters/decorations/SwayJoint.h"

#include "engine/scene/World.h"
#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

using namespace Engine;

void SwayJoint::OnStart() {
  const auto* renderer = Self().Get<MeshRenderer>();
  if (!renderer || !renderer->mesh) SetEnabled(false);  // she has nothing there
}

void SwayJoint::OnLateFrame() {
  constexpr float kStiffness = 340, kDamping = 10, kLongestStep = 1 / 30.f, kLeap = 1;
  const SpaceNode& parent = *Self().ParentInSpace();
  const Vec3 up = kUp * height, rest = TransformPoint(parent.ToWorld(), pivot + up);
  // Much longer steps would make the spring swing ever wider.
  const float seconds = std::min(static_cast<float>(GameClock().delta), kLongestStep);
  velocity_ += ((rest - top_) * kStiffness - velocity_ * kDamping) * seconds;
  top_ += velocity_ * seconds;
  // After a jump of the parent, the top starts afresh at rest instead of swinging across the gap.
  if (glm::distance(top_, rest) > kLeap) {
    top_ = rest;
    velocity_ = Vec3(0);
  }
  const Vec3 aside = glm::inverse(parent.WorldRotation()) * (top_ - rest);
  // With the default values, the top moves aside by at most 0.5 * tan(10°), about 0.088.
  const float reach = height * std::tan(glm::radians(most)), way = glm::length(aside);
  const Quat tilt(kUp, DirectionOf(up + aside * (way > reach ? reach / way : 1)));
  Self().SetLocalRotation(tilt);
  // Keeps the pivot in place while the node turns about it.
  Self().SetLocalPosition(pivot - tilt * pivot);
}

}  // namespace Vantorel::Museum
