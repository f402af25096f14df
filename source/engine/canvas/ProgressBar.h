#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Shows a share of a whole by how far something reaches to the right in its parent. Its ends keep their
// shape; Image::SetFillAmount cuts instead.
class ProgressBar : public Widget {
 public:
  float value = 0;  // 0..1
  Ref<RectNode> fill;
  FIELDS(value, fill)

  void SetValue(float value);

 private:
  void OnCreate() override { SetValue(value); }
};

}  // namespace Engine
