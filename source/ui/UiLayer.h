#pragma once

#include "ui/UiDefinitions.h"

namespace Zelbrook::Vtui::inline Definitions {

// A group of screens that is drawn completely above or below the other layers. VtUserInterface sets its
// sorting order.
struct UiLayer {
  explicit UiLayer(std::string name) : Name(std::move(name)) {}

  const std::string Name;

  // The sorting order at which the layer begins. Valid once Setup() returns true.
  int Layer() const { return layer_; }
  bool Setup() const { return setup_; }
  void SetLayer(int sortingOrder) {
    layer_ = sortingOrder;
    setup_ = true;
  }

 private:
  int layer_ = 0;
  bool setup_ = false;
};

}  // namespace Zelbrook::Vtui::inline Definitions
