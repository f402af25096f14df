#pragma once

#include "hidden-object/presentation/flights/FlightKit.h"
#include "hidden-object/presentation/flights/FlightPath.h"
#include "hidden-object/presentation/kit/Action.h"
#include "hidden-object/presentation/kit/FrameBasedAnimSprite.h"

namespace HiddenObject {

// One flight with its callbacks. All that flies is below its node, which goes when the last of it has faded.
class Flight : public Engine::Widget {
 public:
  using Type3D = FlightKit::Type3D;

  Action onAnimationComplete, onImpactAnimationFinished;
  // Where on the screen it has struck, and what is to follow the impact.
  Engine::Event<Engine::Vec2, const Action&> onImpact;

  void Launch(const FlightKit& kit, Type3D type3D, const Engine::RectNode& source, Engine::RectNode& target);
  bool IsFlying(Type3D type3D) const { return flying_ && type3D_ == type3D; }
  // Coins that have been laid out fade by themselves; everything else goes at once.
  void Stop();

 private:
  void LaunchCoins(Engine::Vec2 size);
  void LaunchBolt();
  void LaunchStar(int index, Engine::Vec2 fromSize, Engine::Vec2 toSize);
  Engine::Motion Travel(Engine::RectNode& traveller, double seconds);
  Engine::Rect PlaceOf(const Engine::RectNode& node) const;
  void Arrive();

  FlightKit kit_;
  Type3D type3D_ = Type3D::COIN;
  FlightPath path_;
  bool flying_ = false;
};

}  // namespace HiddenObject
