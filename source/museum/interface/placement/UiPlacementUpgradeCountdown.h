#pragma once

#include "engine/canvas/Image.h"
#include "museum/scripting/intents/ChoiceIntents.h"
#include "ui/UiElementInstance.h"

namespace Vantorel::Museum {

// A ring at the player's finger. It fills while the finger is held on a piece of furniture.
class UiPlacementUpgradeCountdown : public Zelbrook::Vtui::UiElementInstance {
 public:
  Engine::Ref<Engine::Image> Image;
  Engine::Ref<Engine::RectNode> ImageTransform;
  FIELDS_OF(UiElementInstance, Image, ImageTransform)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override {
    const auto* press = openingArguments->As<UpgradeCountdownIntent>();
    if (!press) return;
    Image->SetFillAmount(press->Progress);
    ImageTransform->SetAnchor(press->ViewportPosition);
  }
};

}  // namespace Vantorel::Museum
