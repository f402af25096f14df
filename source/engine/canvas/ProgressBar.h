#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Shows a fraction as a bar: resizes the node `fill`, which reaches from the left to this fraction of its
// parent's width. The ends of the bar keep their shape, while Image::SetFillAmount would cut them off.
class ProgressBar : public Widget {
 public:
  float value = 0;  // from 0 to 1
  Ref<RectNode> fill;
  FIELDS(value, fill)

  void SetValue(float value);

 private:
  void OnCreate() override { SetValue(value); }
};

}  // namespace Engine
