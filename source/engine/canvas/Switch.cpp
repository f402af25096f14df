#include "engine/canvas/Switch.h"

namespace Engine {

void Switch::OnCreate() {
  Button::OnCreate();
  Show(on ? 1 : 0);
}

void Switch::SetOn(bool newOn) {
  if (on == newOn) return;
  SetSilently(newOn);
  onChange.Raise(on);
}

void Switch::SetSilently(bool newOn) {
  if (on == newOn) return;
  on = newOn;
  sliding_.Kill();
  sliding_ = AnimateTo(
      *this, [this] { return shown_; }, on ? 1.f : 0.f, 0.15, [this](float share) { Show(share); });
  sliding_.InRealTime();
}

void Switch::Show(float share) {
  shown_ = share;
  if (onPart) onPart->SetOpacity(share);
  if (knob) knob->SetAnchor({share, 0.5f});
}

}  // namespace Engine
