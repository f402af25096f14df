#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/wheel/WheelRules.h"

namespace HiddenObject {

// The part of the wheel that turns, with the prizes on it, and the peg that it strikes.
class WheelDisc : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> peg;
  std::vector<Engine::Ref<RewardPoolItem>> prizes;  // in the order of the segments
  double spinDuration = 5, pegRotDuration = 0.15;
  int revolutions = 6;
  float pegRot = 60, angleThreshold = 4;
  FIELDS(peg, prizes, spinDuration, pegRotDuration, revolutions, pegRot, angleThreshold)

  void ShowPrizes(const WheelSegments& segments);
  // Comes to rest with that segment under the peg.
  Engine::Motion SpinTo(const WheelRewardVO& segment);

 private:
  void Flap();

  Engine::Motion spinning_, flapping_;
};

}  // namespace HiddenObject
