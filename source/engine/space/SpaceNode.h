#pragma once

#include "engine/base/Json.h"
#include "engine/base/Rotation.h"
#include "engine/scene/Node.h"

namespace Engine {

// A set of layers, with one bit for each layer from 0 to 31.
using LayerMask = uint32_t;
constexpr LayerMask kAllLayers = ~0u;
constexpr LayerMask MaskOf(int layer) {
  return layer >= 0 && layer < 32 ? 1u << layer : 0;
}

// A node with a position, rotation and scale in 3D space. Geometry.h in the folder base describes the axes.
// The values are relative to the parent, or to the world's origin if the parent isn't a SpaceNode.
//
// In templates:
//
//   "place": { "position": [0, 1, 0], "rotation": [0, 90, 0], "scale": 2, "layer": 10 }
//
// "scale" can also be a list of three numbers. Instead of "rotation", the direction of the forward axis can
// be given, such as "forward": [1, -1, 1].
class SpaceNode final : public Node {
 public:
  // Ray casts and cameras can be limited to certain layers. Children don't inherit the layer.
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
  // This is only approximate if the node is rotated within a parent that is scaled unevenly.
  Vec3 WorldScale() const;
  void SetWorldPosition(Vec3 position);
  void SetWorldRotation(const Quat& rotation);

  Vec3 Forward() const { return WorldRotation() * kForward; }
  Vec3 Right() const { return WorldRotation() * kRight; }
  Vec3 Up() const { return WorldRotation() * kUp; }

  const Mat4& ToWorld() const;
  // Returns nullopt if the scale is 0.
  std::optional<Mat4> WorldToLocal() const;

  SpaceNode* ParentSpaceNode() const { return ParentOfSameClass<SpaceNode>(); }
  void SetParent(Node& parent) override;
  // Changes the parent, and keeps the position, rotation and scale in the world.
  void SetParentKeepingPlace(Node& parent);

  void ReadPlacement(const Json& json, JsonReader& reader);

 protected:
  std::unique_ptr<Node> MakeNodeOfSameClass() const override { return std::make_unique<SpaceNode>(); }

 private:
  void MarkMoved();

  Vec3 position_{0}, scale_{1};
  Quat rotation_ = kNoRotation;
  mutable Mat4 toWorld_{1};
  mutable Quat worldRotation_ = kNoRotation;
  mutable bool moved_ = true;  // if true, it is also true for all SpaceNodes below
};

// Base class of all components that belong on a SpaceNode.
class SpaceComponent : public Component {
 public:
  SpaceNode& Self() const { return static_cast<SpaceNode&>(Component::Self()); }

 protected:
  bool CanBeAddedTo(const Node& node) const final { return dynamic_cast<const SpaceNode*>(&node); }
};

}  // namespace Engine
