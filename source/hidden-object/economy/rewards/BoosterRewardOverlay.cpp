#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"

namespace HiddenObject {

void BoosterRewardOverlay::Prepare() {
  item->init(BoosterReward(type, amount));
  item->amount->SetText(fmt::format("+{}", amount));
  label->SetText(item->name);
}

}  // namespace HiddenObject
