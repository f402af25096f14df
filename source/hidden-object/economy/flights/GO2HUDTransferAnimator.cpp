/*
 * Starts the flights of single icons between places in the scene and their icons on the HUD. Each
 * Animate method first checks that both ends of the flight exist. Spawn then copies the template
 * and remembers the copy for destroy(), and the copy gets its start, destination and duration.
 */
#include "hidden-object/economy/flights/GO2HUDTransferAnimator.h"

namespace HiddenObject {

using namespace Engine;

namespace {

CurrencyHud* Hud() {
  // Not stored in a field, because the HUD can be created later than this object.
  return CurrencyHud::Instance();
}

}  // namespace

template <class Icon>
Icon& GO2HUDTransferAnimator::Spawn(const Template& kind, RectRef parent) {
  // Without a parent, the HUD is dereferenced here, so callers must have checked Hud() first.
  auto& icon = kind.Copy<Icon>(parent ? *parent : Hud()->Self());
  latestIcon_ = icon.Self();
  return icon;
}

void GO2HUDTransferAnimator::AnimateStar(RectRef flightStart) {
  if (Hud() && flightStart)
    Spawn<FlyingStar>(*flyingStar).Animate(*flightStart, Hud()->getStarRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBolt(RectRef flightStart, RectRef newParent) {
  if (Hud() && flightStart)
    Spawn<FlyingBolt>(*flyingBolt, newParent).Animate(*flightStart, Hud()->getBoltRT(), pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateBoltFromHUD() {
  if (Hud() && bolt) Spawn<FlyingBolt>(*flyingBolt).Animate(Hud()->getBoltRT(), *bolt, pathAnimDuration);
}

void GO2HUDTransferAnimator::AnimateCoin(Action onAnimComplete, RectRef flightStart, RectRef newParent) {
  if (!flightStart) flightStart = coin;
  // If no coin can fly, the callback is called at once, so a caller that waits for it still
  // continues.
  if (!Hud() || !flightStart) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin, newParent);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(*flightStart, Hud()->getCoinRT(), pathAnimDuration, false);
}

void GO2HUDTransferAnimator::AnimateCoinFromHUD(Action onAnimComplete, RectRef flightDestination) {
  // The destination is kept: a later AnimateCoin without a start begins its flight there.
  if (flightDestination) coin = flightDestination;
  if (!Hud() || !coin) return CallIfSet(onAnimComplete);
  auto& flight = Spawn<FlyingCoin>(*flyingCoin);
  flight.onComplete = std::move(onAnimComplete);
  flight.Animate(Hud()->getCoinRT(), *coin, pathAnimDuration, true);
}

void GO2HUDTransferAnimator::destroy() {
  // Icons spawned before the latest one are no longer referenced here, so they are left alone.
  if (latestIcon_) latestIcon_->Destroy();
}

}  // namespace HiddenObject
