#pragma once

#include <span>
#include <string>

#include "engine/base/Json.h"
#include "engine/scene/Node.h"

namespace Engine {

// A class of nodes that templates can create. Templates are JSON files, in which a node can have an entry
// with its position and size, such as "rect": {"size": [400, 600]}. The name of this entry depends on the
// class of the node, and is stored in `key`. For a RectNode, it is "rect".
struct NodeKind {
  std::string key;
  Node& (*addTo)(Node& parent);
  // Returns false if the node is of another class.
  bool (*readPlacement)(Node& node, const Json& placement, JsonReader& reader);
};

// The classes of nodes that templates can create. For example, NodeKinds::Register<RectNode>("rect") adds the
// class RectNode. A registered class must have a method ReadPlacement(json, reader).
class NodeKinds {
 public:
  template <class NodeType>
  static void Register(std::string keyInTemplates);
  static std::span<const NodeKind> All();

 private:
  static void Add(NodeKind kind);
};

// Implementation

template <class NodeType>
void NodeKinds::Register(std::string keyInTemplates) {
  Add({std::move(keyInTemplates), [](Node& parent) -> Node& { return parent.AddChild<NodeType>(""); },
       [](Node& node, const Json& placement, JsonReader& reader) {
         auto* placed = dynamic_cast<NodeType*>(&node);
         if (placed) placed->ReadPlacement(placement, reader);
         return placed != nullptr;
       }});
}

}  // namespace Engine
