/*
 * Keeps a displayed number in step with a balance that can change while the number is counting or
 * frozen. Balance changes go through updateCount, which stores them in amount_ and then shows them
 * at once, leaves them to the end of the running count, or keeps them hidden after FreezeAt.
 * AnimateCount and Refresh both end the frozen state.
 */
#include "hidden-object/economy/hud/HUDCounter.h"

#include "engine/scene/Shared.h"
#include "engine/text/Numbers.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

using namespace Engine;

void HUDCounter::OnCreate() {
  metagame::Api::BalancesChanged().Subscribe(*this, [this] { updateCount(CurrentBalance()); });
}

void HUDCounter::OnStart() {
  // A count or a frozen amount may have set the text before the start. Refresh would overwrite it
  // and end the freeze.
  if (txt->text.empty()) Refresh();
}

void HUDCounter::AnimateCount(int fromVal, int toVal, Action callback, double delay,
                              bool hasIconJustArrived) {
  if (hasIconJustArrived) delay = 0;
  const auto showBalanceIfChangedMeanwhile = [this] {
    if (changedWhileCounting_) ShowBalance();
  };
  count_.Destroy();
  ignoresBalanceChanges_ = false;
  changedWhileCounting_ = false;
  constexpr char kNoSuffix[] = "";
  constexpr bool kWithSound = true;
  auto* pulsingIcon = hasIconJustArrived ? &ico->Self() : nullptr;
  count_ = TxtNumAnimator(*txt, fromVal, toVal, delay, showBalanceIfChangedMeanwhile, kNoSuffix, pulsingIcon,
                          kWithSound);
  txt->SetText(WithThousandsSeparators(fromVal));
  After(delay + count_.Duration, std::move(callback));
}

void HUDCounter::FreezeAt(int amount) {
  count_.Destroy();
  ignoresBalanceChanges_ = true;
  txt->SetText(WithThousandsSeparators(amount));
}

void HUDCounter::updateCount(int currencyCurrentBalance) {
  // The balance is stored even while frozen. Frozen at 100 with a new balance of 150, the text
  // stays at 100 but amount_ becomes 150.
  const bool hasChanged = std::exchange(amount_, currencyCurrentBalance) != currencyCurrentBalance;
  if (!hasChanged || ignoresBalanceChanges_) return;
  const bool isFirstBalance = std::exchange(isFirstBalance_, false);
  if (!isFirstBalance && Shared<GameSO>().HUDVisible) {
    FlashAnimator{*bg};
    FlashAnimator{*ico};
  }
  // If a count is running, its end callback sees this flag and shows amount_, so the count isn't
  // interrupted.
  changedWhileCounting_ = count_.IsCounting();
  if (!changedWhileCounting_) ShowBalance();
}

void HUDCounter::Refresh() {
  count_.Destroy();
  ignoresBalanceChanges_ = false;
  amount_ = CurrentBalance();
  ShowBalance();
}

int HUDCounter::CurrentBalance() const {
  return type == CounterType::STARS ? metagame::Api::GetStars() : metagame::Api::GetCoins();
}

void HUDCounter::ShowBalance() {
  txt->SetText(WithThousandsSeparators(std::max(amount_, 0)));
}

}  // namespace HiddenObject
