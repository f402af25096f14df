#pragma once

#include <algorithm>

namespace HiddenObject {

// Climbs a step with every find, and loses one whenever its bar has drained.
class BonusMultiplier {
 public:
  static constexpr int MAX_BONUS = 10;

  enum class Kind {
    Climbing,
    Inert,  // it has not been taught yet
    Max,    // fixed at the top
  };

  double bonusDuration = 5;  // seconds in which the bar drains

  void Begin(Kind kind);
  // False when finds don't move it.
  bool Raise();
  void Drain(double elapsed);
  // Back to no bonus; the sum stays.
  void Reset();

  // 0 is no bonus.
  int multiplier() const { return multiplier_; }
  int scoreMultiplier() const { return std::max(multiplier_, 1); }
  // The sum of all steps above 1 that finds have reached.
  int multiplierBonus() const { return multiplierBonus_; }
  bool IsDraining() const { return kind_ == Kind::Climbing && multiplier_ > 0; }
  // What is left in the bar, from 1 to 0; nothing while there is no bonus.
  float Fill() const;

 private:
  Kind kind_ = Kind::Climbing;
  int multiplier_ = 0, multiplierBonus_ = 0;
  double drained_ = 0;
};

}  // namespace HiddenObject
