#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"

namespace Engine {

// Lets the player choose a value by dragging a knob or by tapping a position.
class Slider : public Widget, public PressListener, public DragListener {
 public:
  float min = 0, max = 1, value = 0;
  bool wholeNumbers = false;
  Event<float> onChange;
  Event<float> onRelease;  // raised when the finger is lifted
  // The position of the knob between the left and right end of its parent shows the value. The fill extends
  // from the left to the same fraction of its parent.
  Ref<RectNode> knob, fill;
  FIELDS(min, max, value, wholeNumbers, onChange, onRelease, knob, fill)

  void SetValue(float value);
  // Like SetValue, but doesn't raise onChange.
  void SetWithoutEvent(float value);

 private:
  void OnCreate() override { SetWithoutEvent(value); }
  void OnPress(const Pointer& pointer) override { SetValueFromPointer(pointer); }
  void OnTap(const Pointer&) override { onRelease.Raise(value); }
  void OnDrag(const Pointer& pointer) override { SetValueFromPointer(pointer); }
  void OnDragEnd(const Pointer&) override { onRelease.Raise(value); }

  void SetValueFromPointer(const Pointer& pointer);
};

}  // namespace Engine
