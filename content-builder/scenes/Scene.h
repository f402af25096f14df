#pragma once

#include <optional>
#include <string>

#include "scenes/Figure.h"

namespace ContentBuilder {

constexpr int shadowMargin = 14;  // pixels around a thing in its layer

// A picture that lies over the background of a scene.
struct Layer {
  std::string name;
  Point at;
  Picture picture;
  bool findable = false;
  std::optional<Figure> figure{};  // what it shows
};

// A finished scene; its layers are listed from the back to the front.
struct Scene {
  std::string name;
  Picture background;
  std::vector<Layer> layers;

  // As the player sees it.
  Picture Flattened() const;
};

}  // namespace ContentBuilder
