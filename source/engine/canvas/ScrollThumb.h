#pragma once

#include "engine/canvas/ScrollView.h"

namespace Engine {

// The moving part of a scroll bar. Its parent node is the track on which it moves. The length of the thumb
// shows how much of the scroll view's content is visible, and its position shows which part. While the whole
// content is visible, the track and the thumb are hidden.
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
