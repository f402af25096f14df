/*
 * Changes the on state at once, while the look of the switch slides after it.
 */
#include "engine/canvas/Switch.h"

namespace Engine {

void Switch::OnCreate() {
  Button::OnCreate();
  // Saved before ShowBetweenOffAndOn overwrites the label's colour.
  if (label) offColor_ = label->color;
  ShowBetweenOffAndOn(on ? 1 : 0);
}

void Switch::SetOn(bool newOn) {
  if (on == newOn) return;
  SetWithoutEvent(newOn);
  onChange.Raise(on);
}

void Switch::SetWithoutEvent(bool newOn) {
  if (on == newOn) return;
  on = newOn;
  sliding_.Kill();
  // Starts from shown_, so a change during the slide turns back without a jump.
  sliding_ = AnimateTo(
      *this, [this] { return shown_; }, on ? 1.f : 0.f, 0.15,
      [this](float fraction) { ShowBetweenOffAndOn(fraction); });
  sliding_.InRealTime();
}

void Switch::ShowBetweenOffAndOn(float fraction) {
  shown_ = fraction;
  if (onPart) onPart->SetOpacity(fraction);
  if (knob) knob->SetAnchor({fraction, 0.5f});
  if (label) label->SetColor(Mix(offColor_, onColor, fraction));
}

}  // namespace Engine
