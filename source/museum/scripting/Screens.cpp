/*
 * Passes requests for screens on to the user interface object, after checking that it and the
 * screen exist, so that scripts simply carry on when either is missing.
 */
#include "museum/scripting/Screens.h"

#include "ui/VtUserInterface.h"

namespace Vantorel::Museum::Screens {

using namespace Zelbrook::Vtui;

namespace {

VtUserInterface* UiFor(const UiElementRef& element) {
  return element ? VtUserInterface::Instance() : nullptr;
}

}  // namespace

UiElementRef Find(std::string_view screenName) {
  const VtUserInterface* ui = VtUserInterface::Instance();
  return ui ? ui->TryFindElement(screenName) : nullptr;
}

UiElementInstance* Open(const UiElementRef& element, UiIntentRef openingArguments) {
  VtUserInterface* ui = UiFor(element);
  return ui ? ui->Open(element, std::move(openingArguments)) : nullptr;
}

// The arguments are taken by value because the routine lives on after the call that starts it. If
// the screen can't be opened, `panel` is empty and the wait ends at once.
Engine::Routine OpenAndWait(UiElementRef element, UiIntentRef openingArguments,
                            std::shared_ptr<Engine::Waitable> answer) {
  const Engine::Ref<UiElementInstance> panel = Open(element, openingArguments);
  if (const auto* awaited = openingArguments->As<UiAwaitCloseIntent>()) answer = awaited->Yield;
  if (const auto* awaited = openingArguments->As<UiAwaitContinueIntent>()) answer = awaited->Yield;
  co_await Engine::Until([&] { return !answer || !answer->Waiting() || !panel; });
}

void Close(const UiElementRef& element) {
  if (VtUserInterface* ui = UiFor(element)) ui->Close(element);
}

bool IsVisible(const UiElementRef& element) {
  const VtUserInterface* ui = UiFor(element);
  return ui && ui->IsVisible(element);
}

// A missing screen counts as idle, so that code which waits for idleness doesn't wait forever.
bool IsIdle(const UiElementRef& element) {
  const VtUserInterface* ui = UiFor(element);
  return !ui || ui->IsIdle(element);
}

}  // namespace Vantorel::Museum::Screens
