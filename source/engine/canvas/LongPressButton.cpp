#include "engine/canvas/LongPressButton.h"

namespace Engine {

void LongPressButton::OnPress(const Pointer& pointer) {
  Button::OnPress(pointer);
  CancelHold();  // another finger may already hold the button
  completed_ = false;
  if (!interactable) return;
  hold_ = AfterRealTime(holdSeconds, [this] { CompleteHold(); });
  onHoldBegin.Raise();
}

void LongPressButton::OnRelease(const Pointer& pointer) {
  Button::OnRelease(pointer);
  CancelHold();
  if (completed_) onLetGo.Raise();
}

void LongPressButton::OnTap(const Pointer& pointer) {
  if (!completed_) Button::OnTap(pointer);
}

void LongPressButton::CompleteHold() {
  if (!interactable) return onHoldCancel.Raise();  // the button was disabled while it was held
  completed_ = true;
  onHoldComplete.Raise();
}

void LongPressButton::CancelHold() {
  if (!hold_.IsActive()) return;
  hold_.Kill();
  onHoldCancel.Raise();
}

}  // namespace Engine
