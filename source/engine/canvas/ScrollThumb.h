#pragma once

#include "engine/canvas/ScrollView.h"

namespace Engine {

// The moving part of a scroll bar. Its length shows how much of the scroll view's content is visible, and
// its position in the parent shows which part. While the whole content is visible, the parent is hidden with
// the thumb.
class ScrollThumb : public Widget {
 public:
  Ref<ScrollView> view;
  bool horizontal = false;
  FIELDS(view, horizontal)

 private:
  void OnCreate() override;
  void UpdateThumb();
};

}  // namespace Engine
