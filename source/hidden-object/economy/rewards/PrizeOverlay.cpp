#include "hidden-object/economy/rewards/PrizeOverlay.h"

namespace HiddenObject {

void PrizeOverlay::CallHost() {
  hostIsHere_ = true;
  host_.SlideIn(AvatarControler::Pos::BOTTOM_LEFT, AvatarControler::Seq::HAPPY);
  host_.DrawInFrontOf(Self());
}

void PrizeOverlay::SendHostAway() {
  if (std::exchange(hostIsHere_, false)) host_.SlideOut();
}

}  // namespace HiddenObject
