#pragma once

#include "engine/scene/Template.h"
#include "hidden-object/economy/flights/FlyingIcons.h"
#include "hidden-object/presentation/popups/CurrencyHud.h"

namespace HiddenObject {

// Sends a single star, coin or bolt to its icon on the currency HUD, or away from there:
// "hidden-object/flights/to-hud". Nothing flies while an end of the way is missing.
class GO2HUDTransferAnimator : public Engine::Widget {
 public:
  using Place = Engine::Ref<Engine::RectNode>;

  std::shared_ptr<const Engine::Template> flyingStar, flyingCoin, flyingBolt;
  Place coin, bolt;  // the ends away from the HUD, where the caller names none
  double pathAnimDuration = 0.85;
  FIELDS(flyingStar, flyingCoin, flyingBolt, coin, bolt, pathAnimDuration)

  // Without another parent they fly on the HUD.
  void AnimateStar(Place originRT);
  void AnimateBolt(Place boltRt, Place newParent = {});
  void AnimateBoltFromHUD();
  void AnimateCoin(Action onAnimComplete, Place fromCoin = {}, Place newParent = {});
  void AnimateCoinFromHUD(Action onAnimComplete, Place targetCoin = {});
  // The flight that was sent last.
  void destroy();
  METHODS(AnimateBoltFromHUD, destroy)

  // Spare: nothing calls these at present.
  void setTargetCoinRT(Place targetCoin) { coin = targetCoin; }

 private:
  template <class Icon>
  Icon& Spawn(const Engine::Template& kind, Place parent = {});

  Engine::Ref<Engine::Node> last_;
};

}  // namespace HiddenObject
