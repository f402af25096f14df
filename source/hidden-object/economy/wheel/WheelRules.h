#pragma once

#include <array>

#include "engine/base/Random.h"
#include "hidden-object/core/config/ConfDocument.h"
#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

// One segment of the wheel of prizes.
struct WheelRewardVO {
  std::string name = "Coins";  // in English
  int angle = 0;               // rotation of the wheel in degrees that brings this segment under the pointer
  Reward reward{100, RewardType::kCoins};
};

// All segments of the wheel, clockwise from the top.
using WheelSegments = std::array<WheelRewardVO, 8>;
WheelSegments MakeWheelSegments(const WheelConf& prizeAmounts);

// Returns the index of the segment that wins. `randomPercentForPrizeValue`, a random number from 0 to 99,
// decides how valuable the prize is. If several segments have that value, `random` selects one of them.
size_t ChooseWinningSegmentIndex(int randomPercentForPrizeValue, Engine::Random& random);

// Decides when the pointer at the edge of the wheel flicks aside during a spin. While the wheel is fast, the
// pointer flicks at regular intervals. Later it flicks when a border between two segments passes.
class PointerFlickTiming {
 public:
  explicit PointerFlickTiming(float angleThreshold) : angleThreshold_(angleThreshold) {}

  // `elapsedFraction` (0 to 1) is the elapsed part of the spin's duration.
  bool ShouldFlickWheelPointer(float elapsedFraction, float wheelDegrees, bool isPointerMoving);

 private:
  float angleThreshold_;
  int lastPercent_ = 0;
};

}  // namespace HiddenObject
