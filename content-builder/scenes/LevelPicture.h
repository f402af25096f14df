#pragma once

#include <optional>
#include <string>

#include "scenes/HiddenItem.h"

namespace ContentBuilder {

constexpr int shadowMargin = 14;  // pixels around an item in its layer, as space for its shadow

// A picture in front of the background of a level, such as a hidden item.
struct Layer {
  std::string name;
  Point at;
  Picture picture;
  bool findable = false;
  std::optional<HiddenItem> hiddenItem{};  // the item that the layer shows, if any
};

// The finished picture of a level. The layers are sorted from back to front.
struct LevelPicture {
  std::string name;
  Picture background;
  std::vector<Layer> layers;

  // Returns the picture with all layers, as the player sees it.
  Picture Flattened() const;
};

}  // namespace ContentBuilder
