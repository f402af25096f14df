#pragma once

#include <array>

#include "engine/base/Random.h"
#include "hidden-object/core/config/ConfDocument.h"
#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

// One segment of the wheel of prizes.
struct WheelRewardVO {
  std::string name = "Coins";  // in English
  int angle = 0;               // rotation of the wheel in degrees that brings this segment under the peg
  Reward reward{100, RewardType::kCoins};
};

// All segments of the wheel, clockwise from the top.
using WheelSegments = std::array<WheelRewardVO, 8>;
WheelSegments MakeWheelSegments(const WheelConf& amounts);

// Returns the index of the segment for a roll from 0 to 99. The roll decides how valuable the prize is. If
// several segments have that value, `random` selects one of them.
size_t DrawSegmentIndex(int roll, Engine::Random& random);

// Decides when the peg flaps during a spin. While the wheel is fast, the peg flaps at regular intervals.
// Later it flaps when a border between two segments passes.
class PegTiming {
 public:
  explicit PegTiming(float angleThreshold) : angleThreshold_(angleThreshold) {}

  // Returns whether the peg has to flap now. The fraction (0 to 1) is the elapsed part of the spin's
  // duration.
  bool ShouldFlap(float elapsedFraction, float wheelDegrees, bool isFlapping);

 private:
  float angleThreshold_;
  int lastPercent_ = 0;
};

}  // namespace HiddenObject
