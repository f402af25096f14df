#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

// An icon that flies from one rectangle to another in a curve, takes on its size and drags a trail. It
// removes itself, and all that it has set moving ends with it.
class FlyingIcon : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  Engine::Ref<Engine::Particles> trailsPS;
  FIELDS(img, trailsPS)

 protected:
  // `bend` places the curve's middle point, in shares of the way along each axis.
  Engine::Motion Fly(const Engine::RectNode& origin, Engine::RectNode& destination, double duration,
                     Engine::Vec2 bend);
  void WidenTrail();
  void FadeAway(double duration);
  // Of the destination, unless that has gone meanwhile.
  void Pulse(double seconds, int vibrations, float elasticity);
  void Flash(double delay, double seconds, float startValue);
  void FinishAfter(double seconds, Action report = {});

 private:
  void OnDestroy() override;

  float originWidth_ = 0;
  Engine::Ref<Engine::RectNode> destRT_;
  Engine::Motion pulse_;
  FlashAnimator flash_;
};

// Turns once on its way.
class FlyingStar : public FlyingIcon {
 public:
  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double duration);
};

// Fades into its destination, which pulses and flashes.
class FlyingBolt : public FlyingIcon {
 public:
  double flashDelay = 1.15, flashDuration = 1.2;
  float startValue = 2.5f;
  FIELDS_OF(FlyingIcon, flashDelay, flashDuration, startValue)

  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double duration);
};

// Spins and fades into its destination, which pulses and, on the HUD, flashes.
class FlyingCoin : public FlyingIcon {
 public:
  std::vector<Engine::SpriteRef> frames;
  FIELDS_OF(FlyingIcon, frames)

  Action onComplete;

  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double duration, bool fromHUD);

 private:
  void Spin();
  void Arrive(bool fromHUD);

  size_t frame_ = 0;
  Engine::Motion spinning_;
};

}  // namespace HiddenObject
