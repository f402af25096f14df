#pragma once

#include "ui/UiElementInstance.h"
#include "ui/UiIntent.h"

// Functions with which scripts open and close screens. If a screen doesn't exist, they do nothing and don't
// wait.
namespace Vantorel::Museum::Screens {

using Zelbrook::Vtui::UiElementRef;
using Zelbrook::Vtui::UiIntentRef;

UiElementRef Find(std::string_view screenName);
Zelbrook::Vtui::UiElementInstance* Open(const UiElementRef& element, UiIntentRef openingArguments = nullptr);
// Opens the screen and waits until the player has finished with it. Arguments that derive from
// UiAwaitCloseIntent or UiAwaitContinueIntent report this by themselves. For other arguments, the function
// waits for `answer`. It also ends if the screen's panel is destroyed.
Engine::Routine OpenAndWait(UiElementRef element, UiIntentRef openingArguments,
                            std::shared_ptr<Engine::Waitable> answer = nullptr);
void Close(const UiElementRef& element);
bool IsVisible(const UiElementRef& element);
bool IsIdle(const UiElementRef& animatedElement);

}  // namespace Vantorel::Museum::Screens
