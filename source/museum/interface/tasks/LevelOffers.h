#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "museum/interface/dialogs/Dialog.h"

// Two screens of the museum from which the player can start the next level.
namespace Vantorel::Museum {

// Tells the player that a currency, such as stars, is missing and how to earn it. The screen is opened with
// the id of the currency; the default is the id of the stars. The screen also offers the next level, after
// which the task list opens again.
class UiNotEnoughCurrencyPanel : public Dialog {
 public:
  Engine::Ref<Engine::Text> TitleText, DescriptionText;
  Engine::Ref<Engine::Image> CurrencySprite;
  FIELDS_OF(UiElementInstance, TitleText, DescriptionText, CurrencySprite)

  void PlayNextLevel();
  METHODS_OF(UiElementInstance, PlayNextLevel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

// Shows the number of the next level and a button that starts it. If the setting EnablePreLevelUiDialog is
// off, the level starts immediately, and the player doesn't have to press the button.
class UiStartLevelPanel : public Dialog {
 public:
  Engine::Ref<Engine::Text> DialogTitle;
  FIELDS_OF(UiElementInstance, DialogTitle)

  void InvokePlayLevel();
  METHODS_OF(UiElementInstance, InvokePlayLevel)

 private:
  void HandleIntent(const Zelbrook::Vtui::UiIntentRef& openingArguments) override;
};

}  // namespace Vantorel::Museum
