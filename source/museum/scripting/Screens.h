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
// Opens the screen and waits for `answer`, which completes when the player has finished with the screen.
// `answer` isn't needed if the arguments derive from UiAwaitCloseIntent or UiAwaitContinueIntent, because
// they contain such an object themselves. The function also ends if the screen's panel is destroyed.
Engine::Routine OpenAndWait(UiElementRef element, UiIntentRef openingArguments,
                            std::shared_ptr<Engine::Waitable> answer = nullptr);
void Close(const UiElementRef& element);
bool IsVisible(const UiElementRef& element);
bool IsIdle(const UiElementRef& animatedElement);

}  // namespace Vantorel::Museum::Screens
