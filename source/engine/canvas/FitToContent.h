#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Makes the rectangle as large as the layout or the text on the same node needs.
class FitToContent : public Widget {
 public:
  bool width = true, height = true;
  float maxWidth = 1e6f;  // a wider text is wrapped; has no effect if `width` is false
  FIELDS(width, height, maxWidth)

 private:
  void OnCreate() override;
  void OnLayout() override;
};

}  // namespace Engine
