/*
 * Moves the node by a world-space velocity kept between frames, then steers that velocity towards
 * the rest point.
 */
#include "museum/world/characters/pose/JiggleJoint.h"

#include "engine/base/Smoothing.h"

namespace Vantorel::Museum {

using namespace Engine;

void JiggleJoint::OnStart() {
  restOffset_ = Self().LocalPosition();
  position_ = Self().WorldPosition();
}

void JiggleJoint::OnLateFrame() {
  const SpaceNode* parent = Self().ParentSpaceNode();
  if (!parent) return;
  const Vec3 anchor = parent->WorldPosition(), rest = TransformPoint(parent->ToWorld(), restOffset_);
  // Starting at the anchor limits the stretch: rest distance 0.3 and MaxStretch 2 allow 0.6.
  position_ = MoveTowards(anchor, position_ + velocity_, glm::distance(anchor, rest) * MaxStretch);
  velocity_ = Mix(velocity_, (rest - position_) * Springiness, std::clamp(Damping, 0.f, 1.f));
  Self().SetWorldPosition(position_);
}

}  // namespace Vantorel::Museum
