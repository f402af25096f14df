#include "hidden-object/economy/rewards/PrizeOverlay.h"

#include "hidden-object/presentation/host/AvatarControler.h"

namespace HiddenObject {

using Engine::Shared;

void PrizeOverlay::CallHost() {
  hostIsHere_ = true;
  Shared<AvatarControler>().SlideIn(AvatarControler::Pos::BOTTOM_LEFT, AvatarControler::Seq::HAPPY);
  Shared<AvatarControler>().StandInFrontOf(Self());
}

void PrizeOverlay::SendHostAway() {
  if (std::exchange(hostIsHere_, false)) Shared<AvatarControler>().SlideOut();
}

}  // namespace HiddenObject
