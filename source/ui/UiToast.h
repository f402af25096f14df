#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline CoreElements {

// Says something in passing: shows the text of a UiStringIntent for a while.
class UiToast : public UiElementInstance {
 public:
  Engine::Ref<Engine::Text> MessageText;
  double Seconds = 2.5;
  FIELDS_OF(UiElementInstance, MessageText, Seconds)

 private:
  void HandleIntent(const UiIntentRef& intent) override;

  Engine::Motion closing_;
};

}  // namespace Zelbrook::Vtui::inline CoreElements
