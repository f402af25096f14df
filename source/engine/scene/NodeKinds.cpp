#include "engine/scene/NodeKinds.h"

namespace Engine {
namespace {

auto& Kinds() {
  static std::vector<NodeKind> kinds;
  return kinds;
}

}  // namespace

std::span<const NodeKind> NodeKinds::All() {
  return Kinds();
}

void NodeKinds::Add(NodeKind kind) {
  if (std::ranges::find(Kinds(), kind.key, &NodeKind::key) == Kinds().end())
    Kinds().push_back(std::move(kind));
}

}  // namespace Engine
