#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Makes its rectangle as large as the layout or the text on the same node wants it.
class FitToContent : public Widget {
 public:
  bool width = true, height = true;
  FIELDS(width, height)

 private:
  void OnCreate() override;
  void OnPlaced() override;
};

}  // namespace Engine
