/*
 * Keeps references to popups by drawing order, the topmost at the end, and closes them from that
 * end through userInterface_. A panel can be destroyed while it is listed, so Top and FromTop
 * first drop the null references. Changes to the list end in UpdateHasPanelsOpen, which raises its
 * event only if the list became empty or stopped being empty.
 */
#include "ui/UiPopupStack.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui {

using namespace Engine;

void UiPopupStack::Push(UiElementInstance& panel) {
  const auto isBelow = [&](const Ref<UiElementInstance>& other) {
    return !other || other->Canvas()->order < panel.Canvas()->order;
  };
  // With the orders 10 and 30 in the list, a panel of order 20 is inserted before the 30.
  panels_.insert(std::ranges::find_if_not(panels_, isBelow), panel);
  UpdateHasPanelsOpen();
}

void UiPopupStack::Pop() {
  if (UiElementInstance* top = Top()) CloseDownTo(*top);
}

void UiPopupStack::CloseDownTo(UiElementInstance& panel) {
  if (std::ranges::find(panels_, &panel) == panels_.end()) return;
  for (bool reached = false; !reached && !panels_.empty();) {
    UiElementInstance* top = panels_.back().Get();
    // Removed before ClosePanel, so that code that runs during the closing no longer finds the
    // panel here.
    panels_.pop_back();
    reached = top == &panel;
    if (top) userInterface_.ClosePanel(*top);
  }
  UpdateHasPanelsOpen();
}

void UiPopupStack::BackButton() {
  if (UiElementInstance* top = Top()) {
    if (!top->IgnoreBackButton() && !top->StepBack()) Pop();
  } else {
    userInterface_.OnUnhandledBackButton.Raise();
  }
}

UiElementInstance* UiPopupStack::Top() {
  DropDestroyed();
  return panels_.empty() ? nullptr : panels_.back().Get();
}

std::vector<UiElementInstance*> UiPopupStack::FromTop() {
  DropDestroyed();
  std::vector<UiElementInstance*> panels;
  for (auto panel = panels_.rbegin(); panel != panels_.rend(); ++panel) panels.push_back(panel->Get());
  return panels;
}

void UiPopupStack::DropDestroyed() {
  std::erase_if(panels_, [](const auto& panel) { return !panel; });
  UpdateHasPanelsOpen();
}

void UiPopupStack::UpdateHasPanelsOpen() {
  if (hasPanelsOpen_ == !panels_.empty()) return;
  hasPanelsOpen_ = !hasPanelsOpen_;
  userInterface_.HasPanelsOpenChanged.Raise();
}

}  // namespace Zelbrook::Vtui
