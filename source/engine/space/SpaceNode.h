#pragma once

#include "engine/base/Json.h"
#include "engine/base/Rotation.h"
#include "engine/scene/Node.h"

namespace Engine {

// A set of the layers 0 to 31, a bit for each.
using LayerMask = uint32_t;
constexpr LayerMask kAllLayers = ~0u;
constexpr LayerMask MaskOf(int layer) {
  return layer >= 0 && layer < 32 ? 1u << layer : 0;
}

// A node with a place in space (see base/Geometry.h for the axes). The place counts from its parent's, or
// from the world's origin when the parent is of another kind.
//
// In templates: "place": { "position": [0, 1, 0], "rotation": [0, 90, 0], "scale": 2, "layer": 10 }. A scale
// may be three numbers, and "forward": [1, -1, 1] may stand for the rotation.
class SpaceNode final : public Node {
 public:
  // Ray casts and cameras choose by it. It is not handed down to children.
  int layer = 0;
  bool IsIn(LayerMask layers) const { return layers & MaskOf(layer); }

  SpaceNode& AddChild(std::string name) { return Node::AddChild<SpaceNode>(std::move(name)); }
  using Node::AddChild;

  Vec3 LocalPosition() const { return position_; }
  const Quat& LocalRotation() const { return rotation_; }
  Vec3 LocalScale() const { return scale_; }
  void SetLocalPosition(Vec3 position);
  void SetLocalRotation(const Quat& rotation);
  void SetLocalScale(Vec3 scale);

  Vec3 WorldPosition() const { return ToWorld()[3]; }
  Quat WorldRotation() const;
  // Only roughly, when it is turned within a parent that is stretched.
  Vec3 WorldScale() const;
  void SetWorldPosition(Vec3 position);
  void SetWorldRotation(const Quat& rotation);

  Vec3 Forward() const { return WorldRotation() * kForward; }
  Vec3 Right() const { return WorldRotation() * kRight; }
  Vec3 Up() const { return WorldRotation() * kUp; }

  const Mat4& ToWorld() const;
  // None while it is scaled to nothing.
  std::optional<Mat4> FromWorld() const;

  SpaceNode* ParentInSpace() const { return ParentOfKind<SpaceNode>(); }
  void SetParent(Node& parent) override;
  // Moves below another node and keeps its place, rotation and size in the world.
  void SetParentInPlace(Node& parent);

  void ReadPlacement(const Json& json, JsonReader& reader);

 protected:
  std::unique_ptr<Node> MakeChild() const override { return std::make_unique<SpaceNode>(); }

 private:
  void MarkMoved();

  Vec3 position_{0}, scale_{1};
  Quat rotation_ = kNoRotation;
  mutable Mat4 toWorld_{1};
  mutable Quat worldRotation_ = kNoRotation;
  mutable bool moved_ = true;  // and then so has everything below
};

// Base of every component that belongs on a node in space.
class SpaceComponent : public Component {
 public:
  SpaceNode& Self() const { return static_cast<SpaceNode&>(Component::Self()); }

 protected:
  bool CanBeAddedTo(const Node& node) const final { return dynamic_cast<const SpaceNode*>(&node); }
};

}  // namespace Engine
