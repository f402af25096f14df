#pragma once

#include "ui/UiDefinitions.h"

namespace Zelbrook::Vtui::inline Definitions {

// A layer of screens, drawn as a whole above or below the others. The user interface's root sets its place.
struct UiLayer {
  explicit UiLayer(std::string name) : Name(std::move(name)) {}

  const std::string Name;

  // The sorting order of the lowest canvas in it, once it has one.
  int Layer() const { return layer_; }
  bool Setup() const { return setup_; }
  void SetLayer(int layer) {
    layer_ = layer;
    setup_ = true;
  }

 private:
  int layer_ = 0;
  bool setup_ = false;
};

}  // namespace Zelbrook::Vtui::inline Definitions
