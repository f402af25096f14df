#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "museum/interface/dialogs/Dialog.h"

// The two screens that lead from the museum to the next level.
namespace Vantorel::Museum {

// Tells how the currency is earned whose id it is opened with, by default stars. After the level that it
// offers, the hub opens again.
class UiNotEnoughCurrencyPanel : public Dialog {
 public:
  Engine::Ref<Engine::Text> TitleText, DescriptionText;
  Engine::Ref<Engine::Image> CurrencySprite;
  FIELDS_OF(UiElementInstance, TitleText, DescriptionText, CurrencySprite)

  void PlayNextLevel();
  METHODS_OF(UiElementInstance, PlayNextLevel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

// Names the next level and starts it; at once when the settings want no such dialog.
class UiStartLevelPanel : public Dialog {
 public:
  Engine::Ref<Engine::Text> DialogTitle;
  FIELDS_OF(UiElementInstance, DialogTitle)

  void InvokePlayLevel();
  METHODS_OF(UiElementInstance, InvokePlayLevel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& intent) override;
};

}  // namespace Vantorel::Museum
