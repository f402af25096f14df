#pragma once

#include "ui/UiElementInstance.h"
#include "ui/UiIntent.h"

// The user interface as scripts use it: a screen that is not there does nothing and keeps nobody waiting.
namespace Vantorel::Museum::Screens {

using Zelbrook::Vtui::UiElementRef;
using Zelbrook::Vtui::UiIntentRef;

UiElementRef Find(std::string_view address);
Zelbrook::Vtui::UiElementInstance* Open(const UiElementRef& element, UiIntentRef intent = nullptr);
// Waits for the answer, by default the one that this kind of intent has, and no longer than the screen is
// there.
Engine::Routine OpenAndWait(UiElementRef element, UiIntentRef intent,
                            std::shared_ptr<Engine::Waitable> answer = nullptr);
void Close(const UiElementRef& element);
bool IsVisible(const UiElementRef& element);
bool IsIdle(const UiElementRef& element);

}  // namespace Vantorel::Museum::Screens
