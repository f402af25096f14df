#pragma once

#include "museum/interface/launch/LoadingBar.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// The loading bar of the launch. It fades in after a few seconds, so a fast launch doesn't show it.
class UiLoadingScreenController : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Text> LoadingText;
  Engine::Ref<LoadingBar> Bar;
  Engine::Ref<Engine::RectNode> CanvasGroup;
  FIELDS_OF(UiElementInstance, LoadingText, Bar, CanvasGroup)

 private:
  void OnCreate() override;
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

}  // namespace Vantorel::Museum
