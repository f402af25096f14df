#pragma once

#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/wheel/WheelRules.h"

namespace HiddenObject {

// The disc of the wheel, which turns and shows the prizes, and the pointer at its edge (`peg`), which flicks
// aside again and again while the disc turns.
class WheelDisc : public Engine::Widget {
 public:
  Engine::Ref<Engine::RectNode> peg;
  std::vector<Engine::Ref<RewardPoolItem>> prizes;  // clockwise from the top
  double spinDuration = 5, pegRotDuration = 0.15;
  int revolutions = 6;
  float pegRot = 60;
  // When the disc has become slow, the pointer flicks if a border between two segments is closer to it than
  // this angle, in degrees.
  float angleThreshold = 4;
  FIELDS(peg, prizes, spinDuration, pegRotDuration, revolutions, pegRot, angleThreshold)

  void SetPrizes(const WheelSegments& segments);
  // Spins the disc until this segment is under the pointer.
  Engine::Motion SpinTo(const WheelRewardVO& segment);

 private:
  void FlickWheelPointer();
  void FlickWheelPointerDuringSpin();

  Engine::Motion spinning_, pointerFlick_;
};

}  // namespace HiddenObject
