#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Text.h"
#include "hidden-object/presentation/kit/TxtNumAnimator.h"

namespace HiddenObject {

// Displays the player's stars or coins on the HUD, and follows changes of the balance.
class HUDCounter : public Engine::Widget {
 public:
  enum class CounterType { STARS, COINS };

  Engine::Ref<Engine::Text> txt;
  Engine::Ref<Engine::Image> bg, ico;
  CounterType type = CounterType::STARS;
  FIELDS(txt, bg, ico, type)

  // Counts the displayed number from `fromVal` to `toVal`. The balance itself doesn't change. If a flying
  // icon has just arrived at the counter, the counter's icon pulses and `delay` is ignored. The callback is
  // called when the time of the count is over, even if another count has replaced it meanwhile. This object
  // outlives engine scenes, so wrap the callback in Guarded(), which skips it if its owner has been
  // destroyed.
  void AnimateCount(int fromVal, int toVal, Action callback = {}, double delay = 0,
                    bool hasIconJustArrived = false);
  void AnimateCoinCount(int fromVal, int toVal, Action callback = {}) {
    constexpr double kNoDelay = 0;
    constexpr bool kHasIconJustArrived = true;
    AnimateCount(fromVal, toVal, callback, kNoDelay, kHasIconJustArrived);
  }
  // Displays this number and ignores changes of the balance until the next AnimateCount or Refresh. Use this
  // for coins that are already in the balance but still have to fly to the HUD.
  void FreezeAt(int amount);

  // Displays a new balance with a flash. If the displayed number is still counting to an earlier value, the
  // new balance appears after the count has ended.
  void updateCount(int currencyCurrentBalance);
  // Displays the current balance without an animation.
  void Refresh();

 private:
  void OnCreate() override;
  void OnStart() override;
  int CurrentBalance() const;
  void ShowBalance();

  int amount_ = 0;
  bool isFirstBalance_ = true, ignoresBalanceChanges_ = false, changedWhileCounting_ = false;
  TxtNumAnimator count_;
};

ENUM_NAMES(HUDCounter::CounterType, STARS, COINS)

}  // namespace HiddenObject
