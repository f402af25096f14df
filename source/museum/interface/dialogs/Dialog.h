#pragma once

#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// A screen that is answered once: from then until it is opened again it takes no taps.
class Dialog : public Zelbrook::Vtui::UiElementInstance {
 public:
  // For an answer that comes before the closing.
  void TakeNoMoreTaps() { Self().SetInteractable(false); }

 protected:
  void OnOpenAnimationBegin() override { Self().SetInteractable(true); }
  void OnCloseAnimationBegin() override { TakeNoMoreTaps(); }
};

}  // namespace Vantorel::Museum
