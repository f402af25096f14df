#pragma once

#include "engine/canvas/Image.h"
#include "engine/canvas/Particles.h"
#include "hidden-object/presentation/kit/FlashAnimator.h"

namespace HiddenObject {

// An icon that flies in a curve from one rectangle to another, with a trail of particles. On the way, it
// changes its size to that of the destination. At the end it destroys itself.
class FlyingIcon : public Engine::Widget {
 public:
  Engine::Ref<Engine::Image> img;
  Engine::Ref<Engine::Particles> trailsPS;
  FIELDS(img, trailsPS)

 protected:
  // Starts the flight. The path bends at one point. `bendAsFractionOfDistance` is its place between the
  // origin (0) and the destination (1), along each axis.
  Engine::Motion Fly(const Engine::RectNode& origin, Engine::RectNode& destination, double seconds,
                     Engine::Vec2 bendAsFractionOfDistance);
  void WidenTrail();
  void FadeOut(double seconds);
  // PulseDestination and FlashDestination animate the destination, if it still exists.
  void PulseDestination(double seconds, int vibrations, float elasticity);
  void FlashDestination(double delay, double seconds, float startStrength);
  void DestroyAfter(double seconds, Action beforeDestroy = {});

 private:
  void OnDestroy() override;
  void ResizeDuringFlight(const Engine::RectNode& origin, const Engine::RectNode& destination,
                          double seconds);

  float originWidth_ = 0;
  Engine::Ref<Engine::RectNode> destination_;
  Engine::Motion pulse_;
  FlashAnimator flash_;
};

// A star that rotates once during its flight.
class FlyingStar : public FlyingIcon {
 public:
  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double seconds);
};

// An energy bolt that fades out during its flight. When it arrives, the destination pulses and flashes.
class FlyingBolt : public FlyingIcon {
 public:
  double flashDelay = 1.15, flashDuration = 1.2;
  float startValue = 2.5f;
  FIELDS_OF(FlyingIcon, flashDelay, flashDuration, startValue)

  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double seconds);
};

// A coin that spins and fades out during its flight. When it arrives, the destination pulses. A destination
// on the HUD also flashes.
class FlyingCoin : public FlyingIcon {
 public:
  std::vector<Engine::SpriteRef> frames;
  FIELDS_OF(FlyingIcon, frames)

  Action onComplete;

  void Animate(const Engine::RectNode& origin, Engine::RectNode& destination, double seconds,
               bool startsAtHUD);

 private:
  void Spin();
  void OnDestinationReached(bool startsAtHUD);

  size_t frame_ = 0;
  Engine::Motion spinning_;
};

}  // namespace HiddenObject
