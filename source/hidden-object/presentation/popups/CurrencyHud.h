#pragma once

#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// The interface through which pop-ups and stores control the HUD bar, which shows the player's coins, stars
// and energy.
class CurrencyHud : public Engine::Widget, public Engine::Single<CurrencyHud> {
 public:
  using IconNode = Engine::RectNode;

  virtual void SlideIn(double delay = 0) = 0;
  virtual void SlideOut() = 0;
  virtual bool IsVisible() = 0;

  // Shows this number of coins and ignores changes of the balance, for example until flying coins arrive.
  // CountCoins ends this state.
  virtual void FreezeCoinCounterAt(int shownCoins) = 0;
  virtual void CountCoins(int from, int to, double delay, Action onCounted = {}) = 0;
  virtual void toggleEnergyBtn(bool interactable) = 0;

  // The icons of stars, coins and energy. Flying rewards start or end there.
  virtual IconNode& getStarRT() const = 0;
  virtual IconNode& getCoinRT() const = 0;
  virtual IconNode& getBoltRT() const = 0;
};

}  // namespace HiddenObject
