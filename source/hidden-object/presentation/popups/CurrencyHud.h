#pragma once

#include "engine/canvas/Widget.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// What pop-ups and stores need of the bar with the player's balances.
class CurrencyHud : public Engine::Widget, public Engine::Single<CurrencyHud> {
 public:
  virtual void SlideIn(double delay = 0) = 0;
  virtual void SlideOut() = 0;
  virtual bool IsVisible() = 0;

  // For coins that are credited already: shows these until the next count.
  virtual void HoldCoinsAt(int shown) = 0;
  virtual void CountCoins(int from, int to, double delay, Action onCounted = {}) = 0;
  virtual void toggleEnergyBtn(bool interactable) = 0;

  // Where flights begin and end.
  virtual Engine::RectNode& getStarRT() const = 0;
  virtual Engine::RectNode& getCoinRT() const = 0;
  virtual Engine::RectNode& getBoltRT() const = 0;
};

}  // namespace HiddenObject
