#pragma once

#include "engine/canvas/RectNode.h"

namespace Engine {

// Base of every component that belongs on a canvas.
class Widget : public Component {
 public:
  RectNode& Self() const { return static_cast<RectNode&>(Component::Self()); }

 protected:
  friend class RectNode;

  // Asks for OnPlaced whenever this rectangle has been laid out, before its children are: the moment to arrange
  // them. Call it from OnCreate.
  void ArrangeChildren() { Self().arrangers_.push_back(this); }
  virtual void OnPlaced() {}
};

}  // namespace Engine
