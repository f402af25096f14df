#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Makes the rectangle as large as the layout or the text on the same node needs.
class FitToContent : public Widget {
 public:
  bool width = true, height = true;
  float maxWidth = 1e6f;  // if `width` is true, a text is wrapped at this width
  FIELDS(width, height, maxWidth)

 private:
  void OnCreate() override;
  void OnLayout() override;
};

}  // namespace Engine
