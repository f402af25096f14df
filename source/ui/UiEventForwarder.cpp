#include "ui/UiEventForwarder.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

void UiEventForwarder::OpenUiElement(std::string address) {
  if (auto* ui = VtUserInterface::Instance()) ui->TriggerOpen(address);
}

void UiEventForwarder::CloseUiElement(std::string address) {
  if (auto* ui = VtUserInterface::Instance()) ui->Close(address);
}

}  // namespace Zelbrook::Vtui::inline Tools
