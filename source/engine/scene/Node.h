#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/scene/Component.h"

namespace Engine {

class World;

// A named object in the tree of the scene, with children and components. Nodes that have a position are of a
// derived class: RectNode on canvases, and SpaceNode in 3D space.
class Node : public Object {
 public:
  std::string name;

  ~Node() override;

  World& GetWorld() const { return *world_; }
  Node* Parent() const { return parent_; }

  const std::vector<Node*>& Children() const { return children_; }

  // Returns this node as an object of a derived class. Throws an exception if it is of another class.
  template <class NodeType>
  NodeType& As();

  // Adds a child at the end of the list. Without NodeType, it has the same class as this node. Throws an
  // exception if this node can't have such a child.
  Node& AddChild(std::string name);
  template <class NodeType>
  NodeType& AddChild(std::string name) {
    return static_cast<NodeType&>(AddNewChild(std::unique_ptr<Node>(new NodeType), std::move(name)));
  }

  // Moves this node to another parent, as its last child.
  virtual void SetParent(Node& parent);
  int SiblingIndex() const;
  void SetSiblingIndex(int index);
  // On a canvas, the first child is drawn behind its siblings, and the last one in front of them.
  void MoveBehindSiblings() { SetSiblingIndex(0); }
  void MoveInFrontOfSiblings();

  // IsActiveSelf returns the node's own flag. IsActive is true only if all its parents are active, too.
  bool IsActiveSelf() const { return isActiveSelf_; }
  bool IsActive() const { return isActive_ && IsAlive(); }
  void SetActive(bool active);

  // Adds a component. Throws an exception if the component needs a node of another class.
  template <class T>
  T& Add() {
    auto component = std::make_unique<T>();
    T& added = *component;
    AttachComponent(std::move(component));
    added.CallOnCreate();
    return added;
  }
  const std::vector<Component*>& Components() const { return components_; }

  // These functions return the first component of a type, or null. Get searches only this node, GetInParents
  // also its parents, and GetInChildren also all nodes below it. GetAllInChildren adds all matches to `found`
  // instead.
  template <class T>
  T* Get() const;
  template <class T>
  T* GetInParents() const;
  template <class T>
  T* GetInChildren() const;
  template <class T>
  void GetAllInChildren(std::vector<T*>& found) const;

  // Returns the node at a path of names, such as "Buttons/Retry", or null. The path "" is this node, and ".."
  // is its parent.
  Node* Find(std::string_view path) const;
  // Searches this node and everything below it for a name. Returns the first match or null.
  Node* FindDeep(std::string_view name) const;
  std::string Path() const;

  // Removes the node and everything below it from the tree immediately. The memory is freed at the end of the
  // frame.
  void Destroy();
  // Moves this node to the root of the tree, where it stays when the scene changes.
  void SurviveSceneLoads();

 protected:
  Node() = default;

  // Returns the parent if it has the same class as this node, or else null. The classes are not compared here
  // but only when the parent changes, because this function is called very often.
  template <class OwnClass>
  OwnClass* ParentOfSameClass() const {
    return hasParentOfSameClass_ ? static_cast<OwnClass*>(parent_) : nullptr;
  }

  virtual std::unique_ptr<Node> MakeNodeOfSameClass() const { return std::unique_ptr<Node>(new Node); }
  virtual bool CanHaveChild(const Node&) const { return true; }
  // Called when children were added, removed, reordered, activated or deactivated, or when a component was
  // enabled or disabled.
  virtual void OnTreeChanged() {}

 private:
  friend class Component;
  friend class World;
  friend class Template;
  friend class TemplateCopier;

  Node& AddNewChild(std::unique_ptr<Node> child, std::string name);
  void AttachChild(Node& child);
  void CheckCanHaveChild(const Node& child, const std::string& childName) const;
  void AttachComponent(std::unique_ptr<Component> component);
  [[noreturn]] void ThrowUnsuitableNodeError(std::string_view purpose) const;
  std::unique_ptr<Node> Detach();
  void CreateComponents();
  void UpdateIsActive();
  void MarkTreeDestroyed();
  void CallDestructionCallbacks();

  World* world_ = nullptr;
  Node* parent_ = nullptr;
  std::vector<Node*> children_;         // owned
  std::vector<Component*> components_;  // owned
  bool isActiveSelf_ = true, isActive_ = false, hasParentOfSameClass_ = false;
};

template <class NodeType>
NodeType& Node::As() {
  auto* node = dynamic_cast<NodeType*>(this);
  if (!node) ThrowUnsuitableNodeError("this operation");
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
