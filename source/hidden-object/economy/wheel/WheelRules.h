#pragma once

#include <array>

#include "engine/base/Random.h"
#include "hidden-object/core/config/ConfDocument.h"
#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

// A segment of the wheel.
struct WheelRewardVO {
  std::string name = "Coins";  // in English
  int angle = 0;               // the turn of the wheel that brings it under the peg
  Reward reward{100, RewardType::kCoins};
};

// Clockwise from the top.
using WheelSegments = std::array<WheelRewardVO, 8>;
WheelSegments SegmentsOf(const WheelConf& amounts);

// The segment that a roll from 0 to 99 leads to; chance decides among those that are worth about the same.
size_t SegmentFor(int roll, Engine::Random& random);

// When the peg flaps during one spin: at a steady beat while the wheel is too fast to follow, and then for
// each border between two segments.
class PegBeat {
 public:
  explicit PegBeat(float angleThreshold) : angleThreshold_(angleThreshold) {}

  // `elapsed` is the share of the spin's time, `turn` the wheel's in degrees.
  bool Flaps(float elapsed, float turn, bool isFlapping);

 private:
  float angleThreshold_;
  int lastStep_ = 0;
};

}  // namespace HiddenObject
