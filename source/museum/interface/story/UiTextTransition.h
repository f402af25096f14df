#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// A caption on a plain screen, which closes by itself.
class UiTextTransition : public Zelbrook::Vtui::UiElementInstance {
 public:
  // The one that leads from the intro to the first level.
  static Zelbrook::Vtui::UiIntentRef CreateTransitionIntent();

  Engine::Ref<Engine::Text> TransitionTextLabel;
  FIELDS_OF(UiElementInstance, TransitionTextLabel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
  void OnCloseAnimationBegin() override;

  Engine::Motion closing_;
};

}  // namespace Vantorel::Museum
