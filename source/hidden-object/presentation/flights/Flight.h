#pragma once

#include "hidden-object/presentation/flights/FlightKit.h"
#include "hidden-object/presentation/flights/FlightPath.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"

namespace HiddenObject {

// One flight of coins, a bolt or stars, with its callbacks. All flying objects are children of this
// component's node, which is destroyed after they have faded out.
class Flight : public Engine::Widget {
 public:
  using Type3D = FlightKit::Type3D;

  Action onAnimationComplete, onImpactAnimationFinished;
  // Raised when a bolt or the last star arrives, with the position in screen pixels and the callback that has
  // to run after the impact effect.
  Engine::Event<Engine::Vec2, const Action&> onImpact;

  void Launch(const FlightKit& kit, Type3D type3D, const Engine::RectNode& source, Engine::RectNode& target);
  bool IsFlying(Type3D type3D) const { return isFlying_ && type3D_ == type3D; }
  // Stops the flight without its callbacks. Bolts and stars disappear at once, but coins fade out by
  // themselves.
  void Stop();

 private:
  void LaunchCoins(Engine::Vec2 coinSize);
  void LaunchBolt();
  void LaunchStar(int index, Engine::Vec2 fromSize, Engine::Vec2 toSize);
  Engine::Motion FlyAlongPath(Engine::RectNode& object, double seconds);
  Engine::Rect RectInOwnSpace(const Engine::RectNode& node) const;
  void ReportArrival();

  FlightKit kit_;
  Type3D type3D_ = Type3D::COIN;
  FlightPath path_;
  bool isFlying_ = false;
};

}  // namespace HiddenObject
