#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline CoreElements {

// Shows the text of a UiStringIntent for a few seconds.
class UiToast : public UiElementInstance {
 public:
  Engine::Ref<Engine::Text> MessageText;
  double Seconds = 2.5;
  FIELDS_OF(UiElementInstance, MessageText, Seconds)

 private:
  void HandleIntent(const UiIntentRef& messageArguments) override;

  Engine::Motion closing_;
};

}  // namespace Zelbrook::Vtui::inline CoreElements
