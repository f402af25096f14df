#pragma once

#include "hidden-object/economy/rewards/PrizeOverlay.h"
#include "hidden-object/economy/wheel/WheelRules.h"

namespace HiddenObject {

// Shows the prize that the player has won with the wheel. JSON template: "hidden-object/wheel/prize".
class WheelRewardOverlay : public PrizeOverlay {
 public:
  WheelRewardOverlay() : PrizeOverlay(4) {}

  WheelRewardVO reward;

 private:
  void PrepareContents() override;
};

}  // namespace HiddenObject
