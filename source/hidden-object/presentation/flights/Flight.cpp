#include "hidden-object/presentation/flights/Flight.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Particles.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kShortFlightSeconds = 0.25, kBoltSecondsUpwards = 0.7, kStarSeconds = 0.6,
                 kSecondsBetweenStars = 0.3;
constexpr int kStarCount = 3;
constexpr double kSecondsUntilRemoval = 2.5;

}  // namespace

void Flight::Launch(const FlightKit& templatesOfRewards, Type3D rewardKind, const RectNode& source,
                    RectNode& target) {
  kit_ = templatesOfRewards;
  rewardKind_ = rewardKind;
  isFlying_ = true;
  if (rewardKind == Type3D::STAR) target.SetScale(1);
  const Rect from = RectInCoordinatesOfFlight(source), to = RectInCoordinatesOfFlight(target);
  path_ = FlightPath(from, to, rewardKind == Type3D::BOLT);

  switch (rewardKind) {
    case Type3D::COIN:
      LaunchCoins(from.Size());
      break;
    case Type3D::BOLT:
      LaunchEnergyBolt();
      break;
    case Type3D::STAR:
      for (int i = 0; i < kStarCount; ++i) LaunchStar(i, from.Size(), to.Size());
      break;
  }
  After(kSecondsUntilRemoval, [this] { Self().Destroy(); });
}

void Flight::Stop() {
  isFlying_ = false;
  if (rewardKind_ != Type3D::COIN) Self().Destroy();
}

// Places a row of coins on the path, where they stay. They light up one after another while the coin trails
// fly past.
void Flight::LaunchCoins(Vec2 coinSize) {
  auto& trails = kit_.coinTrails->Copy<Particles>(Self());
  FlyAlongPath(trails.Self(), kShortFlightSeconds).OnEnd([this, &trails] {
    trails.Stop();
    ReportArrival();
  });

  const int count = kit_.numInstances;
  for (int i = 0; i < count; ++i) {
    auto& coin = kit_.Coin3D->Copy<FrameBasedAnimSprite>(Self());
    const float pathFraction = (i + 1.f) / (count + 1);
    const float laterPathFraction = (i + 2.f) / std::max(1, count - 2);
    const Vec2 position = path_.PointAt(pathFraction);
    const Vec2 roughFlightDirection = path_.PointAt(laterPathFraction) - position;
    const double delay = kShortFlightSeconds / (count + 1) * i;
    coin.Self().name = fmt::format("obj{}", i);
    coin.Self().SetSize(coinSize);
    coin.Self().SetPosition(position);
    coin.Self().SetTurn(glm::degrees(std::atan2(roughFlightDirection.y, roughFlightDirection.x)));
    coin.Animate(i, delay, kit_.itemDuration, kit_.fadeSpeed);
  }
}

void Flight::LaunchEnergyBolt() {
  auto& bolt = kit_.Bolt3D->Copy<FrameBasedAnimSprite>(Self());
  bolt.revolutions = 2;
  const double flightSeconds = path_.IsDownward() ? kShortFlightSeconds : kBoltSecondsUpwards;
  FlyAlongPath(bolt.Self(), flightSeconds).OnEnd([this, &bolt] {
    bolt.FadeOut();
    ReportArrival();
  });
  constexpr double kSecondsUntilRotation = 0;
  bolt.StartParticles();
  bolt.Show();
  bolt.Start3D(kSecondsUntilRotation);
}

void Flight::LaunchStar(int index, Vec2 fromSize, Vec2 toSize) {
  auto& star = kit_.Star3D->Copy<FrameBasedAnimSprite>(Self());
  star.revolutions = 3;
  const bool hasTrail = index == 0, isLast = index == kStarCount - 1;
  if (!hasTrail) star.HideTrail();
  const double delay = index * kSecondsBetweenStars;
  SizeTo(star.Self(), toSize, kStarSeconds).From(fromSize).Delay(delay);
  Motion travel = FlyAlongPath(star.Self(), kStarSeconds).Delay(delay);
  travel.OnStart([&star, hasTrail] {
    star.FadeIn(0);
    star.Start3D(0.1);
    if (!hasTrail) return;
    ReportInformation("start particles for Star");
    star.StartParticles();
  });
  travel.OnEnd([this, &star, isLast] {
    star.FadeOut();
    star.After(kit_.fadeSpeed, [&star] { star.ForceStop3D(); });
    if (isLast) ReportArrival();
  });
}

Motion Flight::FlyAlongPath(RectNode& object, double seconds) {
  return Animate(object, 0.f, 1.f, seconds,
                 [this, &object](float fraction) { object.SetPosition(path_.PointAt(fraction)); });
}

Rect Flight::RectInCoordinatesOfFlight(const RectNode& node) const {
  const Rect pixels = node.ScreenRect();
  const Vec2 low = Self().FromScreen({pixels.x, pixels.y}),
             high = Self().FromScreen({pixels.Right(), pixels.Top()});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Flight::ReportArrival() {
  if (!std::exchange(isFlying_, false)) return;
  if (rewardKind_ != Type3D::COIN)
    onImpact.Raise(Self().ToScreen().Apply(path_.PointAt(1)), onImpactAnimationFinished);
  CallIfSet(onAnimationComplete);
}

}  // namespace HiddenObject
