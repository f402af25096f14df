#pragma once

#include "engine/canvas/RectNode.h"

namespace Engine {

// Base class of all components that belong on a canvas.
class Widget : public Component {
 public:
  RectNode& Self() const { return static_cast<RectNode&>(Component::Self()); }

  // Returns the size that the content of this widget needs, or nullopt if it can have any size. A text wraps
  // its lines at maxWidth.
  virtual std::optional<Vec2> WantedSize(float /*maxWidth*/) { return std::nullopt; }

 protected:
  friend class RectNode;

  bool CanBeAddedTo(const Node& node) const final { return dynamic_cast<const RectNode*>(&node); }

  // Call this in OnCreate if this component arranges the children of its rectangle. From then on, OnLayout is
  // called when the size of the rectangle, its children or their sizes have changed. OnLayout can change the
  // sizes of the children, because their own layouts are updated afterwards.
  void SubscribeToLayoutChanges();
  virtual void OnLayout() {}

  // Call this when the result of WantedSize has changed.
  void MarkContentChanged() { Self().MarkContentChanged(); }

 private:
  void CallOnLayoutCatchingExceptions() {
    Call("OnLayout", static_cast<void (Component::*)()>(&Widget::OnLayout));
  }
};

inline void Widget::SubscribeToLayoutChanges() {
  Self().layoutComponents_.push_back(this);
  Self().MarkContentChanged();
}

}  // namespace Engine
