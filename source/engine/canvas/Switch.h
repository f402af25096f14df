#pragma once

#include "engine/canvas/Button.h"
#include "engine/canvas/Graphic.h"

namespace Engine {

// A button that is switched on or off by each tap. It can look like a switch with a sliding knob, like a
// checkbox with a tick, or like a tab.
class Switch : public Button {
 public:
  bool on = false;
  Event<bool> onChange;
  // onPart is visible only while the switch is on. The knob slides between the left (off) and right (on) end
  // of its parent.
  Ref<RectNode> onPart, knob;
  // A graphic that has the colour onColor while the switch is on.
  Ref<Graphic> label;
  Color onColor;
  FIELDS_OF(Button, on, onChange, onPart, knob, label, onColor)

  void SetOn(bool on);
  // Like SetOn, but doesn't raise onChange.
  void SetWithoutEvent(bool on);

 protected:
  void OnCreate() override;
  void OnClick() override { SetOn(!on); }

 private:
  void ShowBetweenOffAndOn(float fraction);

  float shown_ = 0;  // from 0 (looks off) to 1 (looks on)
  Color offColor_;
  Motion sliding_;
};

}  // namespace Engine
