#pragma once

#include "engine/canvas/Particles.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/flights/FlightKit.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Lets rewards fly from one place on the screen to another: a row of coins, a bolt of energy or three stars.
// Each flight has its own callbacks. This object outlives engine scenes, so wrap the callbacks in Guarded(),
// which skips them if their owner has been destroyed.
class PathItemAnimator : public Engine::Widget, public Engine::Single<PathItemAnimator>, public FlightKit {
 public:
  using RectRef = Engine::Ref<Engine::RectNode>;

  std::shared_ptr<const Engine::Template> impact;
  FIELDS(Coin3D, Star3D, Bolt3D, impact, coinTrails, numInstances, itemDuration, fadeSpeed)

  // `onAnimationComplete` is called when the flight arrives. `onImpactAnimationFinished` is called when the
  // target has stopped bouncing, but not after a flight of coins, because coins don't make it bounce. If the
  // source or the target is null, nothing flies, and `onImpactAnimationFinished` is called at once.
  void AnimateOnPath(Type3D coinBoltOrStar, RectRef source, RectRef target, Action onAnimationComplete = {},
                     Action onImpactAnimationFinished = {});
  void AnimateCoin(RectRef coinSource, RectRef target) { AnimateOnPath(Type3D::COIN, coinSource, target); }
  void AnimateBolt(RectRef energySource, RectRef target) {
    AnimateOnPath(Type3D::BOLT, energySource, target);
  }
  void AnimateStar(RectRef starSource, RectRef target) { AnimateOnPath(Type3D::STAR, starSource, target); }

  // Shows sparks and makes the target bounce, as when a star arrives there. `position` is the place of the
  // sparks in screen pixels.
  void ShowImpact(Engine::Vec2 position, RectRef target, Action onFinished = {});

  // The Stop functions end all running flights of one kind without calling their callbacks.
  void StopCoinAnim() { StopFlightsOf(Type3D::COIN); }
  void StopBoltAnim();
  void StopStarAnim();
  // Removes the callbacks of all running flights. The flights continue.
  void RemoveCallbacksOfRunningFlights();
  void onLevelCompleteDestroyed();

  bool animating() const { return IsFlying(Type3D::BOLT); }
  bool animatingStar() const { return IsFlying(Type3D::STAR); }

  static Engine::Rect GetScreenCoordinates(const Engine::RectNode* uiElement);

  // Spare: not called in this repository, but code outside it may use these functions.
  static Engine::Rect RectTransformToScreenSpace(const Engine::RectNode& transform);
  bool animatingCoin() const { return IsFlying(Type3D::COIN); }

 private:
  std::vector<class Flight*> RunningFlights() const;
  bool IsFlying(Type3D coinBoltOrStar) const;
  void StopFlightsOf(Type3D coinBoltOrStar);
};

}  // namespace HiddenObject
