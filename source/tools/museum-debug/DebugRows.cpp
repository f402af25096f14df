/*
 * Connects the debug rows for balances, tasks and game speed to the state they control. The
 * balance row works both ways: SetCurrency() and the CurrencyChanged event write the field, and
 * typing writes the balance. Displayed values are set without events, so that a refresh doesn't
 * come back as if it were input.
 */
#include "tools/museum-debug/DebugRows.h"

#include "game-bridge/RenovationGameApi.h"
#include "utils/Parsing.h"

namespace Tools::Ui_Elements {

using namespace Engine;
using namespace Vantorel::RenovationGame;

namespace {

constexpr float kSecondsOfADay = 86'400;

}  // namespace

void UiDebugBalanceFieldController::OnStart() {
  RenovationGameApi::Metagame().CurrencyChanged.Subscribe(*this,
                                                          &UiDebugBalanceFieldController::CurrencyChanged);
}

void UiDebugBalanceFieldController::SetCurrency(CurrencyRef currency) {
  currency_ = std::move(currency);
  Image->SetSprite(currency_->UiSpriteSmall);
  Image->Self().SetActive(currency_->UiSpriteSmall != nullptr);
  CurrencyName->SetPlainText(currency_->Id());
  // Fills the field at once instead of at the next change. currency_ must be set by now, because
  // the handler ignores other currencies.
  CurrencyChanged(*currency_);
}

void UiDebugBalanceFieldController::CurrencyChanged(Currency& currency) {
  if (&currency != currency_.get()) return;
  const bool unlimited = currency.IsUnlimited();
  BalanceInputField->readOnly = unlimited;
  BalanceInputField->SetTextWithoutEvent(unlimited ? "Unlimited" : std::to_string(currency.CurrentBalance()));
}

void UiDebugBalanceFieldController::ChangeBalance(const std::string& text) {
  const auto balance = Zelbrook::Utils::Parsing::TryParse<int>(text);
  if (currency_ && balance) currency_->SetCurrentBalance(*balance);
}

void UiDebugBalanceFieldController::ToggleUnlimited() {
  currency_->IsUnlimited() ? currency_->RemoveUnlimitedTime() : currency_->GiveUnlimitedTime(kSecondsOfADay);
}

void UiDebugTaskSelectorFieldController::Setup(const std::string& roomName, std::vector<Option> options,
                                               Callback callback) {
  RoomName->SetPlainText(roomName);
  TaskSelector->SetOptions(std::move(options));
  TaskSelector->onChange.Subscribe(*this, [this, callback = std::move(callback)](int index) {
    // The callback also gets the row, so it can put the selection back with SelectIndex(), which
    // doesn't lead here again.
    callback(TaskSelector->options.at(index), *this);
  });
}

void UiGameSpeedController::OnStart() {
  GameSpeedSlider->SetWithoutEvent(static_cast<float>(GameClock().scale));
  UpdateGameSpeedLabel();
}

void UiGameSpeedController::HandleGameSpeedChanged(float speed) {
  // Rounds to tenths: 1.26 becomes 12.6, then 13, then 1.3. The label reads the clock and so shows
  // the rounded speed, not the slider's raw one.
  Self().GetWorld().clock.scale = std::nearbyint(speed * 10) / 10.;
  UpdateGameSpeedLabel();
}

void UiGameSpeedController::UpdateGameSpeedLabel() {
  GameSpeedLabel->SetText(fmt::format("{:.1f}x", GameClock().scale));
}

}  // namespace Tools::Ui_Elements
