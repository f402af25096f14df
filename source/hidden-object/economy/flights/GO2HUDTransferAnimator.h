#pragma once

#include "engine/scene/Template.h"
#include "hidden-object/economy/flights/FlyingIcons.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"

namespace HiddenObject {

// Lets a single star, coin or energy bolt fly to its icon on the HUD, the bar with the player's balances.
// Coins and bolts can also fly from the HUD to another place. If the start or the destination doesn't exist,
// nothing flies. JSON template: "hidden-object/flights/to-hud".
class GO2HUDTransferAnimator : public Engine::Widget {
 public:
  using RectRef = Engine::Ref<Engine::RectNode>;

  std::shared_ptr<const Engine::Template> flyingStar, flyingCoin, flyingBolt;
  RectRef coin, bolt;  // the default start or destination, outside the HUD, of a flying coin or bolt
  double pathAnimDuration = 0.85;
  FIELDS(flyingStar, flyingCoin, flyingBolt, coin, bolt, pathAnimDuration)

  // The flying star, bolt or coin becomes a child of the HUD, or of `newParent` if that is set.
  void AnimateStar(RectRef flightStart);
  void AnimateBolt(RectRef flightStart, RectRef newParent = {});
  void AnimateBoltFromHUD();
  void AnimateCoin(Action onAnimComplete, RectRef flightStart = {}, RectRef newParent = {});
  void AnimateCoinFromHUD(Action onAnimComplete, RectRef flightDestination = {});
  // Removes the flying star, coin or bolt that was created last.
  void destroy();
  METHODS(AnimateBoltFromHUD, destroy)

  // Spare: nothing calls this function at present.
  void setTargetCoinRT(RectRef flightDestination) { coin = flightDestination; }

 private:
  template <class Icon>
  Icon& Spawn(const Engine::Template& kind, RectRef parent = {});

  Engine::Ref<Engine::Node> latestIcon_;
};

}  // namespace HiddenObject
