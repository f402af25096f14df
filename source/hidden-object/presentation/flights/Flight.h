#pragma once

#include "hidden-object/presentation/flights/FlightKit.h"
#include "hidden-object/presentation/flights/FlightPath.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"

namespace HiddenObject {

// One flight of reward icons across the screen: coins, a bolt of energy or stars. All flying objects are
// children of this component's node, which is destroyed after they have faded out.
class Flight : public Engine::Widget {
 public:
  using Type3D = FlightKit::Type3D;

  Action onAnimationComplete, onImpactAnimationFinished;
  // Raised when the energy bolt or the last star arrives, with the position in screen pixels and the callback
  // that has to run after the impact effect.
  Engine::Event<Engine::Vec2, const Action&> onImpact;

  void Launch(const FlightKit& templatesOfRewards, Type3D coinBoltOrStar, const Engine::RectNode& source,
              Engine::RectNode& target);
  bool IsFlying(Type3D coinBoltOrStar) const { return isFlying_ && coinBoltOrStar_ == coinBoltOrStar; }
  // Stops the flight without its callbacks. The energy bolt and the stars disappear at once, but coins fade
  // out by themselves.
  void Stop();

 private:
  using RotatingIcon = FrameBasedAnimSprite;

  void CreateCoinsAlongPath(Engine::Vec2 coinSize);
  void PlaceCoinOnPath(int coinIndex, Engine::Vec2 coinSize);
  float FlightDirectionInDegrees(Engine::Vec2 coinPosition, int coinIndex) const;
  void AnimateEnergyIconAcrossScreen();
  void AnimateStarIconAcrossScreen(int starIndex, Engine::Vec2 startSize, Engine::Vec2 endSize);
  Engine::Motion FlyAlongPath(Engine::RectNode& object, double seconds);
  Engine::Rect RectInCoordinatesOfFlight(const Engine::RectNode& node) const;
  void ReportArrival();

  FlightKit templates_;
  Type3D coinBoltOrStar_ = Type3D::COIN;
  FlightPath path_;
  bool isFlying_ = false;
};

}  // namespace HiddenObject
