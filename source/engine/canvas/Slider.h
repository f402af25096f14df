#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"

namespace Engine {

// Lets a value be chosen by dragging a knob, or by tapping where it shall go.
class Slider : public Widget, public PressListener, public DragListener {
 public:
  float min = 0, max = 1, value = 0;
  bool wholeNumbers = false;
  Event<float> onChange;
  Event<float> onRelease;  // once the finger leaves it
  // The knob moves from the left to the right end of its parent; the fill reaches as far in its own.
  Ref<RectNode> knob, fill;
  FIELDS(min, max, value, wholeNumbers, onChange, onRelease, knob, fill)

  void SetValue(float value);
  // Without raising onChange.
  void SetSilently(float value);

 private:
  void OnCreate() override { SetSilently(value); }
  void OnPress(const Pointer& pointer) override { Follow(pointer); }
  void OnTap(const Pointer&) override { onRelease.Raise(value); }
  void OnDrag(const Pointer& pointer) override { Follow(pointer); }
  void OnDragEnd(const Pointer&) override { onRelease.Raise(value); }

  void Follow(const Pointer& pointer);
};

}  // namespace Engine
