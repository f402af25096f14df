/*
 * Finds raise the multiplier and refill the bar, elapsed time drains the bar, and each empty bar
 * costs one step. Under Locked and AlwaysMax, neither finds nor time change the multiplier.
 */
#include "hidden-object/level/rules/BonusMultiplier.h"

namespace HiddenObject {

void BonusMultiplier::ResetForLevel(Behaviour multiplierBehaviour) {
  behaviour_ = multiplierBehaviour;
  Reset();
  // This must follow Reset(), which sets the multiplier to 0.
  if (multiplierBehaviour == Behaviour::AlwaysMax) multiplier_ = MAX_BONUS;
}

bool BonusMultiplier::IncreaseForFoundItem() {
  if (behaviour_ != Behaviour::RisesWithFinds) return false;
  multiplier_ = std::min(multiplier_ + 1, MAX_BONUS);
  if (multiplier_ > 1) multiplierBonus_ += multiplier_;
  emptySeconds_ = 0;
  return true;
}

void BonusMultiplier::DrainBar(double elapsedSeconds) {
  if (!IsDraining()) return;
  emptySeconds_ += elapsedSeconds;
  if (emptySeconds_ < bonusDuration) return;
  emptySeconds_ = 0;
  // From 3 the multiplier falls to 2 with a full bar, but from 2 it drops straight to 0.
  if (--multiplier_ <= 1) Reset();
}

void BonusMultiplier::Reset() {
  multiplier_ = 0;
  emptySeconds_ = 0;
}

float BonusMultiplier::BarFillFraction() const {
  if (multiplier_ == 0) return 0;
  return emptySeconds_ > 0 ? static_cast<float>(1 - emptySeconds_ / bonusDuration) : 1;
}

}  // namespace HiddenObject
