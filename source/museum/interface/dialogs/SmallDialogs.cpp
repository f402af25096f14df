/*
 * Puts a given text or a currency's balance on screen, translating the texts that arrive with an
 * intent.
 */
#include "museum/interface/dialogs/SmallDialogs.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/text/Localization.h"

namespace Vantorel::Museum {

using namespace Zelbrook::Vtui;

void UiMessageBox::HandleIntent(const UiIntentRef& openingArguments) {
  const auto* message = openingArguments->As<UiStringIntent>();
  if (!message) return Close();
  MessageText->SetText(Localized(message->Data));
}

void UiWaitingController::HandleIntent(const UiIntentRef& openingArguments) {
  if (const auto* message = openingArguments->As<UiStringIntent>()) label->SetText(Localized(message->Data));
}

void UiBalanceText::OnCreate() {
  // Subscribing comes before the first update. If the currency doesn't exist yet, that update
  // leaves the text as it is, and a later change event fills it in.
  BalanceManager::Changed().Subscribe(*this, &UiBalanceText::UpdateText);
  UpdateText();
}

void UiBalanceText::UpdateText() {
  if (const auto* currency = BalanceManager::TryGetCurrency(TypeId))
    Text->SetText(currency->BalanceDisplayString());
}

}  // namespace Vantorel::Museum
