#include "hidden-object/economy/hud/HUDCounter.h"

#include "engine/scene/Shared.h"
#include "engine/text/Numbers.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/state/GameSO.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

using namespace Engine;

void HUDCounter::OnCreate() {
  metagame::Api::BalancesChanged().Subscribe(*this, [this] { updateCount(Balance()); });
}

void HUDCounter::OnStart() {
  if (txt->text.empty()) Refresh();
}

void HUDCounter::AnimateCount(int fromVal, int toVal, Action callback, double delay, bool animateImpact) {
  if (animateImpact) delay = 0;
  const auto catchUp = [this] {
    if (changedWhileCounting_) Write();
  };
  count_.Destroy();
  held_ = changedWhileCounting_ = false;
  count_ =
      TxtNumAnimator(*txt, fromVal, toVal, delay, catchUp, "", animateImpact ? &ico->Self() : nullptr, true);
  txt->SetText(GroupedNumber(fromVal));
  After(delay + count_.Duration, std::move(callback));
}

void HUDCounter::HoldAt(int shown) {
  count_.Destroy();
  held_ = true;
  txt->SetText(GroupedNumber(shown));
}

void HUDCounter::updateCount(int currencyCurrentBalance) {
  if (std::exchange(amount_, currencyCurrentBalance) == currencyCurrentBalance || held_) return;
  if (!std::exchange(initial_, false) && Shared<GameSO>().HUDVisible) {
    FlashAnimator{*bg};
    FlashAnimator{*ico};
  }
  changedWhileCounting_ = count_.IsCounting();
  if (!changedWhileCounting_) Write();
}

void HUDCounter::Refresh() {
  count_.Destroy();
  held_ = false;
  amount_ = Balance();
  Write();
}

int HUDCounter::Balance() const {
  return type == CounterType::STARS ? metagame::Api::GetStars() : metagame::Api::GetCoins();
}

void HUDCounter::Write() {
  txt->SetText(GroupedNumber(std::max(amount_, 0)));
}

}  // namespace HiddenObject
