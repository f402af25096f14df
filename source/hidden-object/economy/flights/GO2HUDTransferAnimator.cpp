#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"

namespace HiddenObject {

using namespace Engine;

template <class Icon>
Icon& GO2HUDTransferAnimator::Spawn(const Template& kind, Place parent) {
  auto& icon = kind.Copy<Icon>(parent ? *parent : hud_->Self());
  last_ = icon.Self();
  return icon;
}

void GO2HUDTransferAnimator::AnimateStar(Place originRT) {
  if (hud_ && originRT)
    Spawn<FlyingStar>(*flyingStar).Animate(*originRT, hud_->getStarRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBolt(Place boltRt, Place newParent) {
  if (hud_ && boltRt)
    Spawn<FlyingBolt>(*flyingBolt, newParent).Animate(*boltRt, hud_->getBoltRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBoltFromHUD() {
  if (hud_ && bolt) Spawn<FlyingBolt>(*flyingBolt).Animate(hud_->getBoltRT(), *bolt, pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateCoin(Action onAnimComplete, Place fromCoin, Place newParent) {
  if (!fromCoin) fromCoin = coin;
  if (!hud_ || !fromCoin) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin, newParent);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(*fromCoin, hud_->getCoinRT(), pathAnimDuration, false);
}

void GO2HUDTransferAnimator::AnimateCoinFromHUD(Action onAnimComplete, Place targetCoin) {
  if (targetCoin) coin = targetCoin;
  if (!hud_ || !coin) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(hud_->getCoinRT(), *coin, pathAnimDuration, true);
}

void GO2HUDTransferAnimator::destroy() {
  if (last_) last_->Destroy();
}

}  // namespace HiddenObject
