#pragma once

#include "engine/canvas/RectNode.h"

namespace Engine {

// Base of every component that belongs on a canvas.
class Widget : public Component {
 public:
  RectNode& Self() const { return static_cast<RectNode&>(Component::Self()); }

  // How large the rectangle should be for what this widget puts into it, if it cares. A text breaks its lines
  // at that width.
  virtual std::optional<Vec2> WantedSize(float /*maxWidth*/) { return std::nullopt; }

 protected:
  friend class RectNode;

  bool CanBeAddedTo(const Node& node) const final { return dynamic_cast<const RectNode*>(&node); }

  // Asks for OnPlaced whenever this rectangle has taken another size, or its children or their sizes have
  // changed, before the children are laid out: the moment to arrange them. Call it from OnCreate.
  void ArrangeChildren();
  virtual void OnPlaced() {}

  // Call it when the wanted size has changed.
  void MarkContentChanged() { Self().MarkContentChanged(); }
};

inline void Widget::ArrangeChildren() {
  Self().arrangers_.push_back(this);
  Self().MarkContentChanged();
}

}  // namespace Engine
