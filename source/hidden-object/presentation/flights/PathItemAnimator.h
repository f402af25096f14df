#pragma once

#include "engine/canvas/Particles.h"
#include "engine/scene/Shared.h"
#include "hidden-object/presentation/flights/FlightKit.h"
#include "hidden-object/presentation/kit/Action.h"

namespace HiddenObject {

// Flies rewards from one place of the screen to another: a ripple of coins, a bolt or three stars. Every
// flight has its own callbacks; this outlives scenes, so hand in Guarded ones.
class PathItemAnimator : public Engine::Widget, public Engine::Single<PathItemAnimator>, public FlightKit {
 public:
  using Place = Engine::Ref<Engine::RectNode>;

  std::shared_ptr<const Engine::Template> impact;
  FIELDS(Coin3D, Star3D, Bolt3D, impact, coinTrails, numInstances, itemDuration, fadeSpeed)

  // The first callback comes at the arrival, the second when the target has stopped bouncing; coins make no
  // impact and never call that one. Without a source or a target nothing flies, and only the second is
  // called, at once.
  void AnimateOnPath(Type3D type3D, Place source_rt, Place target_rt, Action onAnimationComplete = {},
                     Action onImpactAnimationFinished = {});
  void AnimateCoin(Place source_rt, Place target_rt) { AnimateOnPath(Type3D::COIN, source_rt, target_rt); }
  void AnimateBolt(Place source_rt, Place target_rt) { AnimateOnPath(Type3D::BOLT, source_rt, target_rt); }
  void AnimateStar(Place source_rt, Place target_rt) { AnimateOnPath(Type3D::STAR, source_rt, target_rt); }

  // At a place in screen pixels.
  void ShowImpact(Engine::Vec2 impactPos, Place impact_rt, Action onImpactAnimFinished = {});

  // These end the flights of their kind that are under way, and none of those calls back.
  void StopCoinAnim() { Stop(Type3D::COIN); }
  void StopBoltAnim();
  void StopStarAnim();
  // What is under way flies on, but does not report its arrival.
  void DetachCallbacks();
  void onLevelCompleteDestroyed();

  bool animating() const { return IsFlying(Type3D::BOLT); }
  bool animatingStar() const { return IsFlying(Type3D::STAR); }

  static Engine::Rect GetScreenCoordinates(const Engine::RectNode* uiElement);

  // Spare: nothing calls these at present.
  static Engine::Rect RectTransformToScreenSpace(const Engine::RectNode& transform);
  bool animatingCoin() const { return IsFlying(Type3D::COIN); }

 private:
  std::vector<class Flight*> Flights() const;
  bool IsFlying(Type3D type3D) const;
  void Stop(Type3D type3D);
};

}  // namespace HiddenObject
