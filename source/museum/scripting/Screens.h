#pragma once

#include "ui/UiElementInstance.h"
#include "ui/UiIntent.h"

// Functions with which scripts open and close screens. If a screen doesn't exist, they do nothing and don't
// wait.
namespace Vantorel::Museum::Screens {

using Zelbrook::Vtui::UiElementRef;
using Zelbrook::Vtui::UiIntentRef;

UiElementRef Find(std::string_view address);
Zelbrook::Vtui::UiElementInstance* Open(const UiElementRef& element, UiIntentRef intent = nullptr);
// Opens the screen and waits until the player has finished with it. An intent that derives from
// UiAwaitCloseIntent or UiAwaitContinueIntent reports this by itself. For other intents, the function waits
// for `answer`. It also ends if the screen's panel is destroyed.
Engine::Routine OpenAndWait(UiElementRef element, UiIntentRef intent,
                            std::shared_ptr<Engine::Waitable> answer = nullptr);
void Close(const UiElementRef& element);
bool IsVisible(const UiElementRef& element);
bool IsIdle(const UiElementRef& element);

}  // namespace Vantorel::Museum::Screens
