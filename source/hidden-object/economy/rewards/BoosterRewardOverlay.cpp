/*
 * Shows the boosters in the item, whose init() must run first because it sets the name for the
 * label.
 */
#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"

namespace HiddenObject {

void BoosterRewardOverlay::PrepareContents() {
  item->init(BoosterReward(type, amount));
  label->SetText(item->name);
}

}  // namespace HiddenObject
