#pragma once

#include "engine/canvas/ScrollView.h"

namespace Engine {

// Shows how much of a scroll view's content is seen, and which part, by its place in its parent. Both are
// hidden while all of it can be seen.
class ScrollThumb : public Widget {
 public:
  Ref<ScrollView> view;
  bool horizontal = false;
  FIELDS(view, horizontal)

 private:
  void OnCreate() override;
  void Follow();
};

}  // namespace Engine
