#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// The player's stars or coins on the HUD. It follows the balance.
class HUDCounter : public Engine::Widget {
 public:
  enum class CounterType { STARS, COINS };

  Engine::Ref<Engine::Text> txt;
  Engine::Ref<Engine::Image> bg, ico;
  CounterType type = CounterType::STARS;
  FIELDS(txt, bg, ico, type)

  // Only shows a change: the balance is the caller's to set. With an impact the icon pulses and there is no
  // delay. The HUD outlives scenes, so hand in a Guarded callback; it is called even when another count takes
  // over.
  void AnimateCount(int fromVal, int toVal, Action callback = {}, double delay = 0,
                    bool animateImpact = false);
  void AnimateCoinCount(int fromVal, int toVal, Action callback = {}) {
    AnimateCount(fromVal, toVal, callback, 0, true);
  }
  // For a balance that is credited before it is counted up: shows this, whatever becomes of the balance,
  // until the next count or Refresh, or until the bar or the scene has gone.
  void HoldAt(int shown);

  // Shows a new balance, with a flash; during a count, when that has ended.
  void updateCount(int currencyCurrentBalance);
  // Shows the balance as it is, without ado.
  void Refresh();

 private:
  void OnCreate() override;
  void OnStart() override;
  int Balance() const;
  void Write();

  int amount_ = 0;
  bool initial_ = true, held_ = false, changedWhileCounting_ = false;
  TxtNumAnimator count_;
};

ENUM_NAMES(HUDCounter::CounterType, STARS, COINS)

}  // namespace HiddenObject
