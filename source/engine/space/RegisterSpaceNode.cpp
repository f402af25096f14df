#include "engine/space/RegisterSpaceNode.h"

#include "engine/motion/ClipProperty.h"
#include "engine/scene/NodeKinds.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {
namespace {

template <class Value>
void AddClipField(std::string name, Value MeshRenderer::* field) {
  AddClipProperty<MeshRenderer>(
      std::move(name), [field](const MeshRenderer& renderer) { return renderer.*field; },
      [field](MeshRenderer& renderer, const Value& value) { renderer.*field = value; });
}

}  // namespace

void RegisterSpaceNodeForTemplates() {
  NodeKinds::Register<SpaceNode>("place");
  AddClipProperty<SpaceNode>("position", std::mem_fn(&SpaceNode::LocalPosition),
                             std::mem_fn(&SpaceNode::SetLocalPosition));
  AddClipProperty<SpaceNode>("rotation", std::mem_fn(&SpaceNode::LocalRotation),
                             std::mem_fn(&SpaceNode::SetLocalRotation));
  AddClipProperty<SpaceNode>("scale", std::mem_fn(&SpaceNode::LocalScale),
                             std::mem_fn(&SpaceNode::SetLocalScale));
  AddClipField("tint", &MeshRenderer::tint);
  AddClipField("opacity", &MeshRenderer::opacity);
  AddClipField("darkness", &MeshRenderer::darkness);
}

}  // namespace Engine
