#pragma once

#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// Base class for screens that the player answers once. After the answer, the screen ignores taps until it is
// opened again.
class Dialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Call this when the player has tapped a button, but the screen stays open for a while.
  void IgnoreFurtherTaps() { Self().SetInteractable(false); }

 protected:
  void OnOpenAnimationBegin() override { Self().SetInteractable(true); }
  void OnCloseAnimationBegin() override { IgnoreFurtherTaps(); }
};

}  // namespace Vantorel::Museum
