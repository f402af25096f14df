/*
 * Flies icons across the screen to a target rectangle and, for bolts and coins, animates the
 * target on arrival. Fly() does the shared part: it remembers the destination, starts the resizing
 * and moves the icon along three points. Each Animate() adds turning, fading or spinning, and sets
 * in OnEnd() what happens on arrival. The icon owns the pulse and flash of the target, so it must
 * outlive them.
 */
#include "hidden-object/economy/flights/FlyingIcons.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kStartScale = 1.1f;
constexpr double kCoinPulseSeconds = 1.23, kCoinFlashDelay = 1.15, kCoinFlashSeconds = 0.8;

// Returns the size of the node in units of `parent`. The two can be on different canvases.
Vec2 SizeInUnitsOf(const RectNode& parent, const RectNode& node) {
  // A node 100 units wide with a screen axis of length 2, under a parent with length 1, gives 200.
  // Only the x axis is measured, so the result fits nodes that are scaled equally in both
  // directions.
  return node.Size() * glm::length(node.ToScreen().xAxis) / glm::length(parent.ToScreen().xAxis);
}

}  // namespace

Motion FlyingIcon::Fly(const RectNode& origin, RectNode& destination, double seconds,
                       Vec2 bendAsFractionOfDistance) {
  destination_ = destination;
  ResizeDuringFlight(origin, destination, seconds);
  // Both ends are read once, so the flight doesn't follow a destination that moves later.
  const Vec2 start = origin.ScreenPosition(), end = destination.ScreenPosition();
  // From (0, 0) to (200, 100), a bend of (0.5, 0.75) lies at (100, 75).
  const Vec2 bend = start + (end - start) * bendAsFractionOfDistance;
  const std::vector<Vec2> path{start, bend, end};
  return Engine::Animate(*this, 0.f, 1.f, seconds, [this, path](float progress) {
    Self().SetScreenPosition(PointOnPath(path, progress));
  });
}

void FlyingIcon::ResizeDuringFlight(const RectNode& origin, const RectNode& destination, double seconds) {
  const RectNode& parent = *Self().ParentRect();
  originWidth_ = SizeInUnitsOf(parent, origin).x;
  // For an origin 100 units wide, the particles measure from 20 to 85, and the icon starts at 1.1
  // times the size of the origin.
  const float smallestParticle = originWidth_ * 0.2f, largestParticle = originWidth_ * 0.85f;
  Particles& trail = *trailsPS;
  trail.size = {smallestParticle, largestParticle};
  SizeTo(Self(), SizeInUnitsOf(parent, destination), seconds)
      .From(SizeInUnitsOf(parent, origin) * kStartScale);
}

void FlyingIcon::WidenTrail() {
  // Call this after Fly(), which sets originWidth_. Before that, the width is 0.
  trailsPS->radius = originWidth_ * 0.46f;
}

void FlyingIcon::FadeOut(double seconds) {
  AlphaTo(*img, 0, seconds).Eased(Ease::ExpoEaseIn);
}

void FlyingIcon::PulseDestination(double seconds, int vibrations, float elasticity) {
  if (destination_) pulse_ = PunchScale(*destination_, 1, seconds, vibrations, elasticity);
}

void FlyingIcon::FlashDestination(double delay, double seconds, float startStrength) {
  // A destination without a Graphic is skipped, as is one that no longer exists.
  if (auto* picture = destination_ ? destination_->Get<Graphic>() : nullptr)
    flash_ = FlashAnimator(*picture, delay, {}, seconds, startStrength);
}

void FlyingIcon::DestroyAfter(double seconds, Action beforeDestroy) {
  // The trail stops at once, but the icon stays for the given time, because OnDestroy() would cut
  // the pulse and the flash short.
  trailsPS->Stop();
  After(seconds, [this, beforeDestroy] {
    CallIfSet(beforeDestroy);
    Self().Destroy();
  });
}

// Completes the pulse animation, so that the destination returns to its normal size.
void FlyingIcon::OnDestroy() {
  pulse_.Complete();
  flash_.Destroy();
}

void FlyingStar::Animate(const RectNode& origin, RectNode& destination, double seconds) {
  Fly(origin, destination, seconds, {0.5f, 0}).OnEnd([this] { Self().Destroy(); });
  WidenTrail();
  TurnTo(Self(), 360, seconds);
}

void FlyingBolt::Animate(const RectNode& origin, RectNode& destination, double seconds) {
  Fly(origin, destination, seconds, {0.5f, 0.75f}).OnEnd([this] {
    PulseDestination(0.8, 7, 0.3f);
    FlashDestination(flashDelay, flashDuration, startValue);
    // With the default values this is 1.15 + 1.2 = 2.35 seconds, which also covers the pulse of
    // 0.8.
    DestroyAfter(flashDelay + flashDuration);
  });
  WidenTrail();
  FadeOut(seconds);
  TurnTo(Self(), destination.Turn(), seconds);
}

void FlyingCoin::Animate(const RectNode& origin, RectNode& destination, double seconds, bool startsAtHUD) {
  const Vec2 bendAsFractionOfDistance = startsAtHUD ? Vec2(0.5f, 0.75f) : Vec2(0.75f, 0.25f);
  Fly(origin, destination, seconds, bendAsFractionOfDistance).OnEnd([=, this] {
    OnDestinationReached(startsAtHUD);
  });
  FadeOut(seconds);
  // The variable holds first the delay and then the repeating timer, so one Kill() stops whichever
  // is running.
  spinning_ = After(0.1, [this] { spinning_ = Every(0.02, [this] { Spin(); }); });
}

void FlyingCoin::Spin() {
  // The index wraps round to the first frame. The check for an empty list prevents a remainder by
  // zero.
  if (!frames.empty()) img->SetSprite(frames[frame_++ % frames.size()]);
}

void FlyingCoin::OnDestinationReached(bool startsAtHUD) {
  spinning_.Kill();
  PulseDestination(kCoinPulseSeconds, 4, 0.2f);
  if (!startsAtHUD) FlashDestination(kCoinFlashDelay, kCoinFlashSeconds, 1.7f);
  // Without a flash, the coin stays for the 1.23 seconds of the pulse. With one, it stays for 1.15
  // + 0.8 = 1.95 seconds, and onComplete runs just before it is destroyed.
  DestroyAfter(startsAtHUD ? kCoinPulseSeconds : kCoinFlashDelay + kCoinFlashSeconds, onComplete);
}

}  // namespace HiddenObject
