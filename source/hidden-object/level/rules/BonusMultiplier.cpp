#include "hidden-object/level/rules/BonusMultiplier.h"

namespace HiddenObject {

void BonusMultiplier::Begin(Kind kind) {
  kind_ = kind;
  Reset();
  if (kind == Kind::Max) multiplier_ = MAX_BONUS;
}

bool BonusMultiplier::Raise() {
  if (kind_ != Kind::Climbing) return false;
  multiplier_ = std::min(multiplier_ + 1, MAX_BONUS);
  if (multiplier_ > 1) multiplierBonus_ += multiplier_;
  drained_ = 0;
  return true;
}

void BonusMultiplier::Drain(double elapsed) {
  if (!IsDraining()) return;
  drained_ += elapsed;
  if (drained_ < bonusDuration) return;
  drained_ = 0;
  if (--multiplier_ <= 1) Reset();
}

void BonusMultiplier::Reset() {
  multiplier_ = 0;
  drained_ = 0;
}

float BonusMultiplier::Fill() const {
  if (multiplier_ == 0) return 0;
  return drained_ > 0 ? static_cast<float>(1 - drained_ / bonusDuration) : 1;
}

}  // namespace HiddenObject
