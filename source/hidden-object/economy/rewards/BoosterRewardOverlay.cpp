#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"

namespace HiddenObject {

void BoosterRewardOverlay::Prepare() {
  item->init(BoosterReward(type, amount));
  label->SetText(item->name);
}

}  // namespace HiddenObject
