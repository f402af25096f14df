#pragma once

#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// What pop-ups need of the bar with the player's balances.
class CurrencyHud : public Engine::Widget, public Engine::Single<CurrencyHud> {
 public:
  virtual void SlideIn(double delay = 0) = 0;
  virtual void SlideOut() = 0;
  virtual void CountCoins(int from, int to, double delay) = 0;
};

}  // namespace HiddenObject
