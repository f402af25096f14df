#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// A text on an empty screen. It closes after some seconds.
class UiTextTransition : public Zelbrook::Vtui::UiElementInstance {
 public:
  // Returns an intent with which this screen shows the text between the intro video and the first level.
  static Zelbrook::Vtui::UiIntentRef CreateTransitionIntent();

  Engine::Ref<Engine::Text> TransitionTextLabel;
  FIELDS_OF(UiElementInstance, TransitionTextLabel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
  void OnCloseAnimationBegin() override;

  Engine::Motion closing_;
};

}  // namespace Vantorel::Museum
