/*
 * Slides the host in and out and tracks his presence in isHostVisible_.
 */
#include "hidden-object/economy/rewards/PrizeOverlay.h"

namespace HiddenObject {

void PrizeOverlay::ShowHostCharacter() {
  isHostVisible_ = true;
  host_.SlideIn(AvatarControler::Pos::BOTTOM_LEFT, AvatarControler::Seq::HAPPY);
  host_.DrawInFrontOf(Self());
}

void PrizeOverlay::HideHostCharacter() {
  // Clears the flag while reading it, so a second call, for example from OnDestroy(), does
  // nothing.
  if (std::exchange(isHostVisible_, false)) host_.SlideOut();
}

}  // namespace HiddenObject
