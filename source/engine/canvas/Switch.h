#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"

namespace Engine {

// Is turned on and off by taps: a switch with a knob that slides, a checkbox with a tick, or one of several
// tabs.
class Switch : public Button {
 public:
  bool on = false;
  Event<bool> onChange;
  // What is seen only while on, and what slides from the left to the right end of its parent.
  Ref<RectNode> onPart, knob;
  // Takes another colour while on.
  Ref<Graphic> label;
  Color onColor;
  FIELDS_OF(Button, on, onChange, onPart, knob, label, onColor)

  void SetOn(bool on);
  // Without raising onChange.
  void SetSilently(bool on);

 protected:
  void OnCreate() override;
  void OnClick() override { SetOn(!on); }

 private:
  void Show(float share);

  float shown_ = 0;  // between off and on
  Color offColor_;
  Motion sliding_;
};

}  // namespace Engine
