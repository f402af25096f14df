/*
 * Declares a screen element that fills one text when it handles an intent, whatever that intent
 * contains.
 */
#pragma once

#include "engine/canvas/Text.h"
#include "ui/UiElementInstance.h"

namespace Zelbrook::Vtui::inline CoreElements {

// Shows the app's version.
class UiVersionNumber : public UiElementInstance {
 public:
  Engine::Ref<Engine::Text> VersionText;
  FIELDS_OF(UiElementInstance, VersionText)

 private:
  void HandleIntent(const UiIntentRef& unusedArguments) override;
};

}  // namespace Zelbrook::Vtui::inline CoreElements
