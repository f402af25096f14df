#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"

#include "hidden-object/presentation/popups/CurrencyHud.h"

namespace HiddenObject {

using namespace Engine;

template <class Icon>
Icon& GO2HUDTransferAnimator::Spawn(const Template& kind, Place parent) {
  auto& icon = kind.Copy<Icon>(parent ? *parent : CurrencyHud::Instance()->Self());
  last_ = icon.Self();
  return icon;
}

void GO2HUDTransferAnimator::AnimateStar(Place originRT) {
  const CurrencyHud* hud = CurrencyHud::Instance();
  if (hud && originRT) Spawn<FlyingStar>(*flyingStar).Animate(*originRT, hud->getStarRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBolt(Place boltRt, Place newParent) {
  const CurrencyHud* hud = CurrencyHud::Instance();
  if (hud && boltRt)
    Spawn<FlyingBolt>(*flyingBolt, newParent).Animate(*boltRt, hud->getBoltRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBoltFromHUD() {
  const CurrencyHud* hud = CurrencyHud::Instance();
  if (hud && bolt) Spawn<FlyingBolt>(*flyingBolt).Animate(hud->getBoltRT(), *bolt, pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateCoin(Action onAnimComplete, Place fromCoin, Place newParent) {
  const CurrencyHud* hud = CurrencyHud::Instance();
  if (!fromCoin) fromCoin = coin;
  if (!hud || !fromCoin) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin, newParent);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(*fromCoin, hud->getCoinRT(), pathAnimDuration, false);
}

void GO2HUDTransferAnimator::AnimateCoinFromHUD(Action onAnimComplete, Place targetCoin) {
  const CurrencyHud* hud = CurrencyHud::Instance();
  if (targetCoin) coin = targetCoin;
  if (!hud || !coin) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(hud->getCoinRT(), *coin, pathAnimDuration, true);
}

void GO2HUDTransferAnimator::destroy() {
  if (last_) last_->Destroy();
}

}  // namespace HiddenObject
