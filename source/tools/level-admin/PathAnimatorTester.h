#pragma once

#include "hidden-object/presentation/flights/PathItemAnimator.h"

namespace Tools::DebugAdmin {

// Shows the animations in which rewards fly between three places on the screen. The template
// "tools/flight-tester" has a button for each animation.
class PathAnimatorTester : public Engine::Widget {
  using Animator = HiddenObject::PathItemAnimator;

 public:
  Animator::RectRef topLeft, topRight, bottomMiddle;
  Animator::Type3D type = Animator::Type3D::COIN;
  FIELDS(topLeft, topRight, bottomMiddle, type)
  METHODS(MidToHudCoin, MidToHudStar, TopLeftToMid, TopRightToMid, MidToTopLeft, MidToTopRight, ShowImpact)

  void MidToHudCoin() { Animator::Instance()->AnimateCoin(bottomMiddle, topLeft); }
  void MidToHudStar() { Animator::Instance()->AnimateStar(bottomMiddle, topRight); }
  void TopLeftToMid() { FlyReward(topLeft, bottomMiddle); }
  void TopRightToMid() { FlyReward(topRight, bottomMiddle); }
  void MidToTopLeft() { FlyReward(bottomMiddle, topLeft); }
  void MidToTopRight() { FlyReward(bottomMiddle, topRight); }
  void ShowImpact() { Animator::Instance()->ShowImpact(topLeft->ScreenRect().Centre(), topLeft); }

 private:
  void FlyReward(Animator::RectRef from, Animator::RectRef to) {
    Animator::Instance()->AnimateOnPath(type, from, to);
  }
};

}  // namespace Tools::DebugAdmin
