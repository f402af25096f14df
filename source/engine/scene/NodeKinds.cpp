/*
 * Keeps the registered node kinds in one list that is created when it is first needed; a kind
 * whose key is already registered is dropped.
 */
#include "engine/scene/NodeKinds.h"

namespace Engine {
namespace {

auto& RegisteredKinds() {
  static std::vector<NodeKind> kinds;
  return kinds;
}

}  // namespace

std::span<const NodeKind> NodeKinds::All() {
  return RegisteredKinds();
}

void NodeKinds::Add(NodeKind kind) {
  if (std::ranges::find(RegisteredKinds(), kind.key, &NodeKind::key) == RegisteredKinds().end())
    RegisteredKinds().push_back(std::move(kind));
}

}  // namespace Engine
