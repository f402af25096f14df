#pragma once

#include "engine/canvas/Button.h"

namespace Engine {

// A button that can also be held. The hold is completed if the press lasts for `holdSeconds`; otherwise
// it is cancelled, and a short press counts as a click.
class LongPressButton : public Button {
 public:
  double holdSeconds = 1;
  Event<> onHoldBegin, onHoldComplete, onHoldCancel;
  Event<> onLetGo;  // raised when the press ends after a completed hold
  FIELDS_OF(Button, holdSeconds, onHoldBegin, onHoldComplete, onHoldCancel, onLetGo)

 protected:
  void OnPress(const Pointer& pointer) override;
  void OnRelease(const Pointer& pointer) override;
  void OnTap(const Pointer& pointer) override;
  void OnDisable() override { CancelHold(); }

 private:
  void CompleteHold();
  void CancelHold();

  Motion hold_;
  bool completed_ = false;
};

}  // namespace Engine
