/*
 * Animates a reward on its way from one node to another: a row of coins, an energy bolt or three
 * stars. Launch() computes one path, which the animations share, and starts the animation for the
 * kind of reward. When the reward lands, ReportArrival() tells the listeners, at most once per
 * launch. The copied objects are children of the flight's node, which a timer or Stop() destroys.
 */
#include "hidden-object/presentation/flights/Flight.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/canvas/Particles.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr double kShortFlightSeconds = 0.25, kBoltSecondsUpwards = 0.7, kStarSeconds = 0.6,
                 kSecondsBetweenStars = 0.3;
constexpr int kStarCount = 3;
// Must exceed the longest flight. The last star starts after 2 * 0.3 = 0.6 seconds and lands at
// 1.2 seconds, and then it still has to fade out.
constexpr double kSecondsUntilRemoval = 2.5;

void ShowRotatingBolt(FrameBasedAnimSprite& bolt) {
  constexpr double kRotationDelay = 0;
  bolt.revolutions = 2;
  bolt.StartParticles();
  bolt.Show();
  bolt.Start3D(kRotationDelay);
}

void FadeInRotatingStar(FrameBasedAnimSprite& star) {
  constexpr double kFadeInDelay = 0, kRotationDelay = 0.1;
  star.revolutions = 3;
  star.FadeIn(kFadeInDelay);
  star.Start3D(kRotationDelay);
}

void StartTrailOfStar(FrameBasedAnimSprite& star) {
  ReportInformation("start particles for Star");
  star.StartParticles();
}

}  // namespace

void Flight::Launch(const FlightKit& templatesOfRewards, Type3D coinBoltOrStar, const RectNode& source,
                    RectNode& target) {
  templates_ = templatesOfRewards;
  coinBoltOrStar_ = coinBoltOrStar;
  isFlying_ = true;
  // Has to happen before the target is measured below, or the stars would fly to the size that the
  // target has at its current scale.
  if (coinBoltOrStar == Type3D::STAR) target.SetScale(1);
  const Rect from = RectInCoordinatesOfFlight(source), to = RectInCoordinatesOfFlight(target);
  path_ = FlightPath(from, to, coinBoltOrStar == Type3D::BOLT);

  switch (coinBoltOrStar) {
    case Type3D::COIN:
      CreateCoinsAlongPath(from.Size());
      break;
    case Type3D::BOLT:
      AnimateEnergyIconAcrossScreen();
      break;
    case Type3D::STAR:
      for (int i = 0; i < kStarCount; ++i) AnimateStarIconAcrossScreen(i, from.Size(), to.Size());
      break;
  }
  After(kSecondsUntilRemoval, [this] { Self().Destroy(); });
}

void Flight::Stop() {
  // From now on ReportArrival() does nothing, so a stopped flight never calls the callback. Coins
  // stay visible until the timer in Launch() removes them.
  isFlying_ = false;
  if (coinBoltOrStar_ != Type3D::COIN) Self().Destroy();
}

// Places a row of coins on the path, where they stay. They light up one after another while the coin trails
// fly past.
void Flight::CreateCoinsAlongPath(Vec2 coinSize) {
  auto& trails = templates_.coinTrails->Copy<Particles>(Self());
  FlyAlongPath(trails.Self(), kShortFlightSeconds).OnEnd([this, &trails] {
    trails.Stop();
    ReportArrival();
  });

  for (int coinIndex = 0; coinIndex < templates_.numInstances; ++coinIndex)
    PlaceCoinOnPath(coinIndex, coinSize);
}

void Flight::PlaceCoinOnPath(int coinIndex, Vec2 coinSize) {
  const int coinCount = templates_.numInstances;
  // The coins divide the path evenly and leave both ends free: four coins are at 0.2, 0.4, 0.6 and
  // 0.8 of the path. Their delays are 0, 0.05, 0.1 and 0.15 seconds.
  const Vec2 position = path_.PointAt((coinIndex + 1.f) / (coinCount + 1));
  const double delay = kShortFlightSeconds / (coinCount + 1) * coinIndex;
  auto& coin = templates_.Coin3D->Copy<RotatingIcon>(Self());
  coin.Self().name = fmt::format("obj{}", coinIndex);
  coin.Self().SetSize(coinSize);
  coin.Self().SetPosition(position);
  coin.Self().SetTurn(FlightDirectionInDegrees(position, coinIndex));
  coin.Animate(coinIndex, delay, templates_.itemDuration, templates_.fadeSpeed);
}

// Returns the rough direction of the flight in degrees: the direction from the coin to a point far ahead on
// the path.
float Flight::FlightDirectionInDegrees(Vec2 coinPosition, int coinIndex) const {
  // With six coins, the first one looks at 2 / 4 = 0.5 of the path and the last one at 7 / 4 =
  // 1.75, beyond its end. The lower limit of 1 avoids a division by zero or a negative number for
  // two coins or fewer.
  const float pathFractionFarAhead = (coinIndex + 2.f) / std::max(1, templates_.numInstances - 2);
  const Vec2 direction = path_.PointAt(pathFractionFarAhead) - coinPosition;
  return glm::degrees(std::atan2(direction.y, direction.x));
}

void Flight::AnimateEnergyIconAcrossScreen() {
  auto& bolt = templates_.Bolt3D->Copy<RotatingIcon>(Self());
  // An upward flight is slower: 0.7 instead of 0.25 seconds.
  const double flightSeconds = path_.IsDownward() ? kShortFlightSeconds : kBoltSecondsUpwards;
  FlyAlongPath(bolt.Self(), flightSeconds).OnEnd([this, &bolt] {
    bolt.FadeOut();
    ReportArrival();
  });
  ShowRotatingBolt(bolt);
}

void Flight::AnimateStarIconAcrossScreen(int starIndex, Vec2 startSize, Vec2 endSize) {
  auto& star = templates_.Star3D->Copy<RotatingIcon>(Self());
  // The stars start at 0, 0.3 and 0.6 seconds. The last one reports the arrival, so listeners hear
  // of it when no star is left in the air.
  const bool hasTrail = starIndex == 0, isLast = starIndex == kStarCount - 1;
  if (!hasTrail) star.HideTrail();
  const double delay = starIndex * kSecondsBetweenStars;
  // Uses the same delay and duration as the travel below, so that the star reaches its final size
  // as it lands.
  SizeTo(star.Self(), endSize, kStarSeconds).From(startSize).Delay(delay);
  Motion travel = FlyAlongPath(star.Self(), kStarSeconds).Delay(delay);
  travel.OnStart([&star, hasTrail] {
    FadeInRotatingStar(star);
    if (hasTrail) StartTrailOfStar(star);
  });
  travel.OnEnd([this, &star, isLast] {
    // The value named fadeSpeed serves as a duration in seconds here.
    const double fadeOutSeconds = templates_.fadeSpeed;
    star.FadeOut();
    star.After(fadeOutSeconds, [&star] { star.Self().Destroy(); });
    if (isLast) ReportArrival();
  });
}

Motion Flight::FlyAlongPath(RectNode& object, double seconds) {
  return Animate(object, 0.f, 1.f, seconds,
                 [this, &object](float fraction) { object.SetPosition(path_.PointAt(fraction)); });
}

Rect Flight::RectInCoordinatesOfFlight(const RectNode& node) const {
  const Rect pixels = node.ScreenRect();
  // Converts two opposite corners instead of a position and a size, so that a difference in scale
  // between screen and flight is included.
  const Vec2 low = Self().FromScreen({pixels.x, pixels.y}),
             high = Self().FromScreen({pixels.Right(), pixels.Top()});
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

void Flight::ReportArrival() {
  // The exchange lets just the first call through, and none after Stop().
  if (!std::exchange(isFlying_, false)) return;
  // Coins cause no impact effect. For the others, the end of the path is converted back to screen
  // coordinates.
  if (coinBoltOrStar_ != Type3D::COIN)
    onImpact.Raise(Self().ToScreen().Apply(path_.PointAt(1)), onImpactAnimationFinished);
  CallIfSet(onAnimationComplete);
}

}  // namespace HiddenObject
