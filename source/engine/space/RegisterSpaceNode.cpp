/*
 * Connects the names that templates and clips use with the node class and with pairs of functions
 * that read and write a value. The values of a SpaceNode pass through its setters, while those of
 * a MeshRenderer are plain fields.
 */
#include "engine/space/RegisterSpaceNode.h"

#include "engine/motion/ClipProperty.h"
#include "engine/scene/NodeKinds.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {
namespace {

// Captures the pointer to the member, so one template serves fields of different types, and writes
// to the field directly.
template <class Value>
void AddAnimatableMeshField(std::string name, Value MeshRenderer::* field) {
  AddAnimatableProperty<MeshRenderer>(
      std::move(name), [field](const MeshRenderer& renderer) { return renderer.*field; },
      [field](MeshRenderer& renderer, const Value& value) { renderer.*field = value; });
}

// The setters also mark the node as moved; without that, ToWorld would keep returning the old
// matrix.
void AddAnimatablePropertiesOfSpaceNode() {
  AddAnimatableProperty<SpaceNode>("position", std::mem_fn(&SpaceNode::LocalPosition),
                                   std::mem_fn(&SpaceNode::SetLocalPosition));
  AddAnimatableProperty<SpaceNode>("rotation", std::mem_fn(&SpaceNode::LocalRotation),
                                   std::mem_fn(&SpaceNode::SetLocalRotation));
  AddAnimatableProperty<SpaceNode>("scale", std::mem_fn(&SpaceNode::LocalScale),
                                   std::mem_fn(&SpaceNode::SetLocalScale));
}

}  // namespace

void Register3dNodesAndAnimatableProperties() {
  NodeKinds::Register<SpaceNode>("place");
  AddAnimatablePropertiesOfSpaceNode();
  AddAnimatableMeshField("tint", &MeshRenderer::tint);
  AddAnimatableMeshField("opacity", &MeshRenderer::opacity);
  AddAnimatableMeshField("darkness", &MeshRenderer::darkness);
}

}  // namespace Engine
