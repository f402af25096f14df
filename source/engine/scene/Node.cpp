#include "engine/scene/Node.h"

#include "engine/base/MustHold.h"
#include "engine/scene/World.h"

namespace Engine {

// The life of a node: it is added to the tree and gets its components. OnCreate is called when a component is
// added or, in a copy of a template, when all components of the copy exist. When the node is destroyed, it is
// removed from the tree. At the end of the frame, the world calls OnDisable and OnDestroy of the components
// and deletes the node.

Node& Node::AddChild(std::string name) {
  return AddNewChild(MakeNodeOfSameClass(), std::move(name));
}

Node& Node::AddNewChild(std::unique_ptr<Node> child, std::string name) {
  CheckCanHaveChild(*child, name);
  Node& node = *child.release();
  node.name = std::move(name);
  node.world_ = world_;
  AttachChild(node);
  return node;
}

void Node::AttachComponent(std::unique_ptr<Component> component) {
  if (!component->CanBeAddedTo(*this)) ThrowUnsuitableNodeError(component->TypeName());
  component->node_ = this;
  components_.push_back(component.release());
}

void Node::CreateComponents() {
  for (size_t i = 0; i < components_.size(); ++i) {
    if (!components_[i]->isCreated_) components_[i]->CallOnCreate();
  }
  for (Node* child : std::vector(children_)) {
    if (child->IsAlive()) child->CreateComponents();
  }
}

void Node::Destroy() {
  if (!IsAlive() || !parent_) return;
  MarkTreeDestroyed();
  world_->DeleteAfterFrame(Detach());
}

// The lists can grow during these loops, so they use indices: stopping a routine destroys the objects that it
// holds, and their destructors can add components and nodes. OnDisable and OnDestroy can add some, too.
void Node::MarkTreeDestroyed() {
  MarkDestroyed();
  for (size_t i = 0; i < components_.size(); ++i) {
    components_[i]->MarkDestroyed();
    components_[i]->StopRoutines();
  }
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->MarkTreeDestroyed();
}

void Node::CallDestructionCallbacks() {
  for (size_t i = 0; i < components_.size(); ++i) components_[i]->CallDestructionCallbacks();
  for (size_t i = 0; i < children_.size(); ++i) children_[i]->CallDestructionCallbacks();
}

Node::~Node() {
  for (Component* component : components_) delete component;
  for (Node* child : children_) delete child;
}

void Node::SurviveSceneLoads() {
  SetParent(world_->Root());
}

void Node::SetParent(Node& parent) {
  for (const Node* node = &parent; node; node = node->parent_) {
    if (node == this) throw std::logic_error(fmt::format("\"{}\" can't become its own descendant", name));
  }
  parent.CheckCanHaveChild(*this, name);
  if (!IsAlive()) return;
  parent.AttachChild(*Detach().release());
}

void Node::AttachChild(Node& child) {
  MustHold(!child.parent_ && child.world_ == world_);
  child.parent_ = this;
  child.hasParentOfSameClass_ = typeid(child) == typeid(*this);
  children_.push_back(&child);
  child.UpdateIsActive();
  OnTreeChanged();
}

std::unique_ptr<Node> Node::Detach() {
  Node& parent = *std::exchange(parent_, nullptr);
  std::erase(parent.children_, this);
  parent.OnTreeChanged();
  return std::unique_ptr<Node>(this);
}

void Node::CheckCanHaveChild(const Node& child, const std::string& childName) const {
  if (!CanHaveChild(child)) ThrowUnsuitableNodeError(fmt::format("the child \"{}\"", childName));
}

void Node::ThrowUnsuitableNodeError(std::string_view purpose) const {
  throw std::logic_error(fmt::format("\"{}\" is the wrong kind of node for {}", Path(), purpose));
}

int Node::SiblingIndex() const {
  if (!parent_) return 0;
  return static_cast<int>(std::ranges::find(parent_->children_, this) - parent_->children_.begin());
}

void Node::SetSiblingIndex(int index) {
  if (!parent_) return;
  auto& siblings = parent_->children_;
  const int oldIndex = SiblingIndex(), newIndex = std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
  if (oldIndex == newIndex) return;
  const auto first = siblings.begin();
  if (oldIndex < newIndex) {
    std::rotate(first + oldIndex, first + oldIndex + 1, first + newIndex + 1);
  } else {
    std::rotate(first + newIndex, first + oldIndex, first + oldIndex + 1);
  }
  parent_->OnTreeChanged();
}

void Node::MoveInFrontOfSiblings() {
  if (parent_) SetSiblingIndex(static_cast<int>(parent_->children_.size()) - 1);
}

void Node::SetActive(bool active) {
  if (isActiveSelf_ == active) return;
  isActiveSelf_ = active;
  UpdateIsActive();
  if (parent_) parent_->OnTreeChanged();
}

// Updates this node and then the nodes below it. The list of children is copied first, because callbacks can
// add, move and remove nodes.
void Node::UpdateIsActive() {
  const bool active = isActiveSelf_ && IsAlive() && (!parent_ || parent_->isActive_);
  if (active == isActive_) return;
  isActive_ = active;
  for (size_t i = 0; i < components_.size(); ++i) {
    Component& component = *components_[i];
    if (!active) component.StopRoutines();
    component.UpdateIsActiveAndEnabled();
    const bool wasChangedBackByCallback = isActive_ != active;
    if (wasChangedBackByCallback) return;  // that change has updated the nodes below, too
  }
  for (Node* child : std::vector(children_)) {
    if (child->IsAlive()) child->UpdateIsActive();
  }
}

Node* Node::Find(std::string_view path) const {
  const Node* node = this;
  while (node && !path.empty()) {
    const auto slash = path.find('/');
    const auto part = path.substr(0, slash);
    path = slash == std::string_view::npos ? "" : path.substr(slash + 1);
    if (part == "..") {
      node = node->parent_;
      continue;
    }
    const auto child = std::ranges::find(node->children_, part, &Node::name);
    node = child == node->children_.end() ? nullptr : *child;
  }
  return const_cast<Node*>(node);
}

Node* Node::FindDeep(std::string_view wanted) const {
  if (name == wanted) return const_cast<Node*>(this);
  for (const Node* child : children_) {
    if (Node* found = child->FindDeep(wanted)) return found;
  }
  return nullptr;
}

std::string Node::Path() const {
  return parent_ && parent_->parent_ ? parent_->Path() + "/" + name : name;
}

}  // namespace Engine
