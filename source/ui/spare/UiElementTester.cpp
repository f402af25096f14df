/*
 * Passes the screen to the user interface, or does nothing while there is no user interface.
 */
#include "ui/spare/UiElementTester.h"

#include "ui/VtUserInterface.h"

namespace Zelbrook::Vtui::inline Tools {

void UiElementTester::Open() {
  if (auto* ui = VtUserInterface::Instance()) ui->Open(Element);
}

void UiElementTester::Close() {
  if (auto* ui = VtUserInterface::Instance()) ui->Close(Element);
}

}  // namespace Zelbrook::Vtui::inline Tools
