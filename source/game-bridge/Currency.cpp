/*
 * Keeps a balance within its limits and handles periods in which paying is free. Changes of the
 * balance go through StoreBalance, which clamps the value and raises the change event. The
 * unlimited period is only an end time that is compared with the current UTC time, so it runs out
 * without any call.
 */
#include "game-bridge/Currency.h"

#include "engine/base/MustHold.h"
#include "game-bridge/RenovationGameApi.h"

namespace Vantorel::RenovationGame {

using namespace Engine;
using namespace std::chrono;

void Currency::SetCurrentBalance(int balance) {
  if (balance == balance_ || (balance < balance_ && IsUnlimited())) return;
  StoreBalance(balance);
}

bool Currency::TryDeduct(int amount) {
  if (!MustHold(amount >= 0)) return false;
  if (IsUnlimited()) return true;
  // Computed in 64 bits, since a negative balance minus a large amount could overflow an int. With
  // balance 10, minimum 0 and amount 12, the result is -2 and the payment is refused without an
  // event.
  const int64_t remainingBalance = int64_t{balance_} - amount;
  if (remainingBalance < MinimumBalance) return false;
  StoreBalance(remainingBalance);
  return true;
}

void Currency::SetUnlimitedUntil(DateTime until) {
  unlimitedUntil_ = until;
  // The new end time must be stored first, because IsUnlimited() reads it. SetCurrentBalance then
  // ignores a lower value, so this can only raise the balance.
  if (UnlimitSetBalance > 0 && IsUnlimited()) SetCurrentBalance(UnlimitSetBalance);
}

void Currency::GiveUnlimitedTime(float secondsOfUnlimitedUse) {
  GiveUnlimitedTime(UtcNow() + round<milliseconds>(duration<double>(secondsOfUnlimitedUse)));
}

void Currency::GiveUnlimitedTime(DateTime endOfUnlimitedUse) {
  SetUnlimitedUntil(endOfUnlimitedUse);
  RaiseChangeEvent();
}

void Currency::RemoveUnlimitedTime() {
  if (unlimitedUntil_ >= UtcNow()) GiveUnlimitedTime(DateTime{});
}

milliseconds Currency::TimeUntilUnlimitedEnds() const {
  const DateTime now = UtcNow();
  return std::max(unlimitedUntil_, now) - now;
}

std::string Currency::BalanceDisplayString() const {
  return IsUnlimited() ? "Unlimited" : std::to_string(balance_ + BalanceDisplayOffset);
}

std::string Currency::BalanceDisplayStringWithName() const {
  const bool one = !IsUnlimited() && balance_ + BalanceDisplayOffset == 1;
  return BalanceDisplayString() + " " + (one ? NameSingular : NamePlural);
}

std::string Currency::TimespanToHuman(milliseconds span) {
  const int64_t total = duration_cast<seconds>(span).count();
  // For example, 183900 seconds give d = 2, h = 3 and m = 5, shown as "2d 3h". Smaller units are
  // cut off, not rounded.
  const int64_t d = total / 86400, h = total / 3600 % 24, m = total / 60 % 60, s = total % 60;
  if (d > 0) return fmt::format("{}d {}h", d, h);
  if (h > 0) return fmt::format("{}h {}m", h, m);
  return m > 0 ? fmt::format("{}m {}s", m, s) : fmt::format("{}s", s);
}

void Currency::StoreBalance(int64_t balance) {
  const int maxBalance = MaximumBalance > 0 ? MaximumBalance : std::numeric_limits<int>::max();
  // The minimum is applied last, so it wins if it is greater than the maximum.
  balance_ = static_cast<int>(std::max<int64_t>(std::min<int64_t>(balance, maxBalance), MinimumBalance));
  RaiseChangeEvent();
}

void Currency::RaiseChangeEvent() {
  RenovationGameApi::Metagame().TriggerCurrencyChanged(*this);
}

}  // namespace Vantorel::RenovationGame
