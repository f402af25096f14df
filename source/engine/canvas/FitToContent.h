#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Makes its rectangle as large as the layout or the text on the same node wants it.
class FitToContent : public Widget {
 public:
  bool width = true, height = true;
  float maxWidth = 1e6f;  // a text breaks its lines there
  FIELDS(width, height, maxWidth)

 private:
  void OnCreate() override;
  void OnPlaced() override;
};

}  // namespace Engine
