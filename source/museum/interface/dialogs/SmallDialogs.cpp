#include "museum/interface/dialogs/SmallDialogs.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Vtui;

void UiMessageBox::HandleIntent(const UiIntentRef& intent) {
  const auto* message = intent->As<UiStringIntent>();
  if (!message) return Close();
  MessageText->SetText(Localized(message->Data));
}

void UiWaitingController::HandleIntent(const UiIntentRef& intent) {
  if (const auto* message = intent->As<UiStringIntent>()) label->SetText(Localized(message->Data));
}

void UiBalanceText::OnCreate() {
  BalanceManager::Changed().Subscribe(*this, &UiBalanceText::UpdateText);
  UpdateText();
}

void UiBalanceText::UpdateText() {
  if (const auto* currency = BalanceManager::TryGetCurrency(TypeId))
    Text->SetText(currency->BalanceDisplayString());
}

}  // namespace Vantorel::Museum
