#pragma once

#include "engine/canvas/Widget.h"

namespace Engine {

// Keeps the aspect ratio of its rectangle. The rectangle is as large as possible within its parent or, if
// `covers` is true, just large enough to cover the parent. The pivot determines its alignment.
class KeepAspect : public Widget {
 public:
  float aspect = 1;  // width divided by height
  bool covers = false;
  FIELDS(aspect, covers)

  void SetAspect(float aspect);

 private:
  void OnCreate() override;
  void OnLayout() override;
};

}  // namespace Engine
