#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

class World;

// A named object of a scene: an ordered list of children and of components. Nodes with a place derive from
// it.
class Node : public Object {
 public:
  std::string name;

  ~Node() override;

  World& GetWorld() const { return *world_; }
  Node* Parent() const { return parent_; }

  const std::vector<Node*>& Children() const { return children_; }

  // This node as the kind that it is known to be; it throws when it is not.
  template <class NodeType>
  NodeType& As();

  // A new child, last in the list, of this node's own kind unless another is named. A kind that can't be
  // here throws, as does a component that doesn't fit on this node.
  Node& AddChild(std::string name);
  template <class NodeType>
  NodeType& AddChild(std::string name) {
    return static_cast<NodeType&>(Adopt(std::unique_ptr<Node>(new NodeType), std::move(name)));
  }

  // Moves this node below another one, as its last child.
  virtual void SetParent(Node& parent);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  void MoveToFront() { SetSiblingIndex(0); }
  void MoveToEnd();

  // Its own flag, and whether it and all its parents are active.
  bool IsActiveSelf() const { return activeSelf_; }
  bool IsActive() const { return active_ && IsAlive(); }
  void SetActive(bool active);

  template <class T>
  T& Add() {
    auto component = std::make_unique<T>();
    T& added = *component;
    Attach(std::move(component));
    added.Create();
    return added;
  }
  const std::vector<Component*>& Components() const { return components_; }

  // The first component of that type here, here or on the nearest parent, or here or below.
  template <class T>
  T* Get() const;
  template <class T>
  T* GetInParents() const;
  template <class T>
  T* GetInChildren() const;
  template <class T>
  void GetAllInChildren(std::vector<T*>& found) const;

  // The node at a path of names such as "Buttons/Retry"; "" is this node, ".." its parent.
  Node* Find(std::string_view path) const;
  // The first node of that name here or below, however deep.
  Node* FindDeep(std::string_view name) const;
  std::string Path() const;

  // Takes effect at the end of the frame, but the node no longer counts as a child or as alive from now on.
  void Destroy();
  // Keeps this node when the scene is unloaded.
  void SurviveSceneLoads();

 protected:
  Node() = default;

  // The parent if it is of this node's own kind. Quick enough for walking up the tree in every frame.
  template <class OwnKind>
  OwnKind* ParentOfKind() const {
    return hasParentOfKind_ ? static_cast<OwnKind*>(parent_) : nullptr;
  }

  virtual std::unique_ptr<Node> MakeChild() const { return std::unique_ptr<Node>(new Node); }
  virtual bool TakesChild(const Node&) const { return true; }
  // Told when the order of nodes, or which of them are active, has changed at or below this node.
  virtual void OnTreeChanged() {}

 private:
  friend class Component;
  friend class World;
  friend class Template;
  friend class TemplateCopier;

  Node& Adopt(std::unique_ptr<Node> child, std::string name);
  void TakeChild(Node& child);
  void CheckChild(const Node& child, const std::string& childName) const;
  void Attach(std::unique_ptr<Component> component);
  [[noreturn]] void FailAsWrongKind(std::string_view purpose) const;
  std::unique_ptr<Node> Detach();
  void CreateComponents();
  void UpdateActive();
  void MarkTreeDestroyed();
  void EndTree();

  World* world_ = nullptr;
  Node* parent_ = nullptr;
  std::vector<Node*> children_;         // owned
  std::vector<Component*> components_;  // owned
  bool activeSelf_ = true, active_ = false, hasParentOfKind_ = false;
};

template <class NodeType>
NodeType& Node::As() {
  auto* node = dynamic_cast<NodeType*>(this);
  if (!node) FailAsWrongKind("what is done with it");
  return *node;
}

template <class T>
T* Node::Get() const {
  for (Component* component : components_) {
    if (!component->IsAlive()) continue;
    if (T* found = dynamic_cast<T*>(component)) return found;
  }
  return nullptr;
}

template <class T>
T* Node::GetInParents() const {
  for (const Node* node = this; node; node = node->parent_) {
    if (T* found = node->Get<T>()) return found;
  }
  return nullptr;
}

template <class T>
T* Node::GetInChildren() const {
  if (T* found = Get<T>()) return found;
  for (const Node* child : children_) {
    if (T* found = child->GetInChildren<T>()) return found;
  }
  return nullptr;
}

template <class T>
void Node::GetAllInChildren(std::vector<T*>& found) const {
  for (Component* component : components_) {
    if (T* match = component->IsAlive() ? dynamic_cast<T*>(component) : nullptr) found.push_back(match);
  }
  for (const Node* child : children_) child->GetAllInChildren(found);
}

}  // namespace Engine
