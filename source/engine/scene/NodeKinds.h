#pragma once

#include <span>
#include <string>

#include "engine/base/Json.h"
#include "engine/scene/Node.h"

namespace Engine {

// A kind of node that a template asks for by giving its placement under the kind's key.
struct NodeKind {
  std::string key;
  Node& (*addTo)(Node& parent);
  // False when the node is of another kind.
  bool (*readPlacement)(Node& node, const Json& placement, JsonReader& reader);
};

// NodeKinds::Register<RectNode>("rect"), for a class with ReadPlacement(json, reader).
class NodeKinds {
 public:
  template <class NodeType>
  static void Register(std::string key);
  static std::span<const NodeKind> All();

 private:
  static void Add(NodeKind kind);
};

// Implementation

template <class NodeType>
void NodeKinds::Register(std::string key) {
  Add({std::move(key), [](Node& parent) -> Node& { return parent.AddChild<NodeType>(""); },
       [](Node& node, const Json& placement, JsonReader& reader) {
         auto* placed = dynamic_cast<NodeType*>(&node);
         if (placed) placed->ReadPlacement(placement, reader);
         return placed != nullptr;
       }});
}

}  // namespace Engine
