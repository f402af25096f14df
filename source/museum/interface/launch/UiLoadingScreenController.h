#pragma once

#include "museum/interface/launch/LoadingBar.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The launch's loading bar, which shows itself only when the launch is slow.
class UiLoadingScreenController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Text> LoadingText;
  Engine::Ref<LoadingBar> Bar;
  Engine::Ref<Engine::RectNode> CanvasGroup;
  FIELDS_OF(UiElementInstance, LoadingText, Bar, CanvasGroup)

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

}  // namespace Vantorel::Museum
