/*
 * Stores a node's local position, rotation and scale, and derives its world matrix and world
 * rotation only on demand. A change sets a flag on the node and the SpaceNodes below it, and the
 * next ToWorld recalculates both values after bringing the parent up to date. The setters for
 * world values convert them to the parent's space and pass them to the local setters.
 */
#include "engine/space/SpaceNode.h"

#include "engine/base/MustHold.h"

namespace Engine {
namespace {

// The fields of a node's "place" in a template.
struct Placement {
  std::optional<Vec3> position, rotation, forward;
  Json scale;
  std::optional<int> layer;
  FIELDS(position, rotation, forward, scale, layer)
};

}  // namespace

void SpaceNode::MarkMoved() {
  // If the flag is already set, it is also set for the SpaceNodes below, so the walk can stop
  // here.
  if (std::exchange(moved_, true)) return;
  for (Node* child : Children()) {
    // This comparison is much faster than a dynamic_cast.
    if (typeid(*child) == typeid(SpaceNode)) static_cast<SpaceNode*>(child)->MarkMoved();
  }
}

void SpaceNode::SetLocalPosition(Vec3 position) {
  // The dot product is x + y + z, which isn't finite if a component is infinite or NaN, so one
  // test covers all three.
  if (!MustHold(std::isfinite(glm::dot(position, Vec3(1))))) return;
  position_ = position;
  MarkMoved();
}

void SpaceNode::SetLocalRotation(const Quat& rotation) {
  rotation_ = glm::normalize(rotation);
  MarkMoved();
}

void SpaceNode::SetLocalScale(Vec3 scale) {
  scale_ = scale;
  MarkMoved();
}

Quat SpaceNode::WorldRotation() const {
  ToWorld();
  return worldRotation_;
}

Vec3 SpaceNode::WorldScale() const {
  // Undoing the rotation leaves the scale on the diagonal of the matrix, including its sign.
  const glm::mat3 unturned = glm::mat3_cast(glm::conjugate(WorldRotation())) * glm::mat3(ToWorld());
  return {unturned[0].x, unturned[1].y, unturned[2].z};
}

void SpaceNode::SetWorldPosition(Vec3 position) {
  if (!ParentSpaceNode()) return SetLocalPosition(position);
  // If the parent's matrix can't be inverted, the node keeps its position.
  if (const auto toParent = ParentSpaceNode()->WorldToLocal())
    SetLocalPosition(TransformPoint(*toParent, position));
}

void SpaceNode::SetWorldRotation(const Quat& rotation) {
  // A world rotation is the parent's times the local one, so the parent's is undone on the left.
  // For unit quaternions the conjugate is the inverse.
  SetLocalRotation(ParentSpaceNode() ? glm::conjugate(ParentSpaceNode()->WorldRotation()) * rotation
                                     : rotation);
}

const Mat4& SpaceNode::ToWorld() const {
  if (!std::exchange(moved_, false)) return toWorld_;
  toWorld_ = MakeTransform(position_, rotation_, scale_);
  worldRotation_ = rotation_;
  if (const SpaceNode* parent = ParentSpaceNode()) {
    toWorld_ = parent->ToWorld() * toWorld_;
    // Reading the parent's field directly is valid only because parent->ToWorld() has just
    // refreshed it.
    worldRotation_ = parent->worldRotation_ * rotation_;
  }
  return toWorld_;
}

std::optional<Mat4> SpaceNode::WorldToLocal() const {
  if (!std::isnormal(glm::determinant(ToWorld()))) return std::nullopt;
  return glm::inverse(ToWorld());
}

void SpaceNode::SetParent(Node& parent) {
  // Must come first, because components that are enabled by the change can ask for their position.
  MarkMoved();
  Node::SetParent(parent);
}

void SpaceNode::SetParentKeepingPlace(Node& parent) {
  // These must be read before the parent changes, because they depend on the old one.
  const Vec3 position = WorldPosition(), scale = WorldScale(), ownScale = scale_;
  const Quat rotation = WorldRotation();
  SetParent(parent);
  SetWorldPosition(position);
  SetWorldRotation(rotation);
  SetLocalScale(Vec3(1));
  // With a local scale of 1, this is the scale that comes from the parent alone. A world scale of
  // 6 under a parent scaled by 2 gives 6 / 2 = 3. Axes on which the parent's scale is 0 keep the
  // node's own scale instead of the result of the division.
  const Vec3 inherited = WorldScale();
  SetLocalScale(glm::mix(scale / inherited, ownScale, glm::equal(inherited, Vec3(0))));
}

void SpaceNode::ReadPlacement(const Json& json, JsonReader& reader) {
  Placement placement;
  reader.ReadAndReportUnknownMembers(json, placement);
  position_ = placement.position.value_or(position_);
  layer = placement.layer.value_or(layer);
  if (placement.rotation) rotation_ = FromEuler(*placement.rotation);
  // Wins over "rotation" if both are given.
  if (placement.forward) rotation_ = LookAlong(*placement.forward);
  if (placement.scale.is_number()) {
    scale_ = Vec3(placement.scale.get<float>());
  } else if (!placement.scale.is_null()) {
    reader.ReadNestedValue("scale", placement.scale, scale_);
  }
  MarkMoved();
}

}  // namespace Engine
