/*
 * Passes the open and close calls of a template's events to the current VtUserInterface, and does
 * nothing while none exists.
 */
#include "ui/UiEventForwarder.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

void UiEventForwarder::OpenUiElement(std::string screenName) {
  if (auto* ui = VtUserInterface::Instance()) ui->TriggerOpen(screenName);
}

void UiEventForwarder::CloseUiElement(std::string screenName) {
  if (auto* ui = VtUserInterface::Instance()) ui->Close(screenName);
}

}  // namespace Zelbrook::Vtui::inline Tools
