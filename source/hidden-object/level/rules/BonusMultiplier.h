#pragma once

#include <algorithm>

namespace HiddenObject {

// The score multiplier of a level. It rises by 1 with each item that the player finds, up to MAX_BONUS, and
// falls again when the bonus bar has run empty.
class BonusMultiplier {
 public:
  static constexpr int MAX_BONUS = 10;

  enum class Behaviour {
    RisesWithFinds,
    Locked,     // no bonus, because the bonus bar isn't unlocked yet
    AlwaysMax,  // always MAX_BONUS
  };

  double bonusDuration = 5;  // seconds until a full bar is empty

  void ResetForLevel(Behaviour multiplierBehaviour);
  // Call this when an item is found. Returns false if the multiplier doesn't depend on found items, because
  // the behaviour is Locked or AlwaysMax.
  bool IncreaseForFoundItem();
  void DrainBar(double elapsedSeconds);
  // Sets the multiplier to 0, but keeps the sum in multiplierBonus().
  void Reset();

  // 0 if there is no bonus.
  int multiplier() const { return multiplier_; }
  int scoreMultiplier() const { return std::max(multiplier_, 1); }
  using SumOfReachedMultipliers = int;
  // The sum of the multipliers that the player has reached with each found item. Multipliers of 1 don't
  // count: three quick finds reach 1, 2 and 3, and the sum is 5. The level's combo bonus is computed from it.
  SumOfReachedMultipliers multiplierBonus() const { return multiplierBonus_; }
  bool IsDraining() const { return behaviour_ == Behaviour::RisesWithFinds && multiplier_ > 0; }
  // Returns the fill level of the bar, from 1 (full) to 0 (no bonus).
  float BarFillFraction() const;

 private:
  Behaviour behaviour_ = Behaviour::RisesWithFinds;
  int multiplier_ = 0, multiplierBonus_ = 0;
  double emptySeconds_ = 0;
};

}  // namespace HiddenObject
