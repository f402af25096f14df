/*
 * Opens windows of the user interface by name and reports on the sheet what came of it. The bar
 * "HudBar" is open from the page's start until its end, unless ToggleBar changes that. If the back
 * button finds nothing to close, the page says so.
 */
#include "app/gallery/ScreensPage.h"

#include "app/gallery/Sheet.h"
#include "ui/VtUserInterface.h"

namespace App {

using namespace Engine;
using Zelbrook::Vtui::ConfirmDialogIntent;
using Zelbrook::Vtui::VtUserInterface;

void ScreensPage::OnStart() {
  auto& ui = *VtUserInterface::Instance();
  ui.TriggerOpen("HudBar");
  ui.OnUnhandledBackButton.Subscribe(
      *this, [this] { Sheet::FindSheetAround(*this).Say("There is nothing left to close."); });
}

void ScreensPage::OnDestroy() {
  if (auto* ui = VtUserInterface::Instance()) ui->Close("HudBar");
}

// The routine and the dialog share the intent: the dialog receives its texts through it, and the
// routine sleeps on its ConfirmationResult until there is an answer.
Routine ScreensPage::AskSampleQuestion() {
  auto question = std::make_shared<ConfirmDialogIntent>();
  question->Title = "Question";
  question->Prompt = "Would you like to live in a museum?";
  question->YesButtonText = "Oh yes";
  question->NoButtonText = "Too dusty";
  VtUserInterface::Instance()->TriggerOpen("ConfirmBox", question);
  const bool yes = co_await question->ConfirmationResult;
  Sheet::FindSheetAround(*this).Say(yes ? "You said yes. Mind the dinosaurs!" : "You said no. What a pity!");
}

void ScreensPage::Toast() {
  VtUserInterface::Instance()->TriggerOpen("Toast", "To the museum!");
}
void ScreensPage::ToggleBar() {
  VtUserInterface::Instance()->Toggle("HudBar");
}
void ScreensPage::GoBack() {
  VtUserInterface::Instance()->BackButton();
}

}  // namespace App
