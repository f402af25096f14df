/*
 * Drives small decorations that move without further calls from their owner. Some start endless or
 * very long motions once, in OnStart or OnCreate, and the others compute their angle anew in each
 * frame from the game clock. Sizes and angles are set on the nodes directly, so other code that
 * sets them would compete with these components.
 */
#include "hidden-object/presentation/kit/Ornaments.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

namespace {

void RotateEndlessly(RectNode& node, float degreesPerSecond) {
  // The direction goes into the target angle, because the duration has to be positive. A speed of
  // -8 gives a turn of -360 degrees in 45 seconds. The speed must not be 0.
  const float fullTurn = std::copysign(360.f, degreesPerSecond);
  const float secondsPerTurn = 360 / std::abs(degreesPerSecond);
  TurnTo(node, fullTurn, secondsPerTurn).Eased(Ease::Linear).Loops(-1);
}

}  // namespace

void PointingArrow::OnStart() {
  // The remainder of a negative number is negative in C++, so 360 is added before the second
  // remainder: -90 becomes 270, which counts as vertical below.
  const int degrees = (RoundToInt(Self().Turn()) % 360 + 360) % 360;
  ReportInformation("rot: {}", degrees);
  if (degrees % 90 != 0) return;
  const bool isHorizontal = degrees % 180 == 0;
  const Vec2 distance = isHorizontal ? Vec2(20, 0) : Vec2(0, 20);
  MoveBy(Self(), distance, 0.6).Eased(Ease::QuadEaseInOut).Loops(99999).BackAndForth();
}

void Rotate::OnFrame() {
  Self().SetRotation(Self().Rotation() + Vec3(0, 100 * GameClock().delta, 0));
}

void Rotator::OnFrame() {
  // A range of 0 would make the divisor of fmod below 0 and the angle not a number.
  if (rotationAngleRange <= 0) return;
  // The angle changes evenly from -range to range and back, which is a way of 4 * range degrees.
  const double range = rotationAngleRange;
  // With a range of 10, the values 0, 10, 20 and 30 give the angles -10, 0, 10 and 0. At a speed
  // of 10 the whole swing takes 4 seconds.
  const double degreesInSwing = std::fmod(GameClock().now * rotateSpeed, 4 * range);
  const auto angle = static_cast<float>(range - std::abs(degreesInSwing - 2 * range));
  for (const auto& object : objects2Rotate) {
    if (object) object->SetTurn(angle);
  }
}

void RotatingShineAndStars::OnCreate() {
  struct FractionsOfWidth {
    float shine, smallestStar, largestStar;
  };
  // The rows must stay in the order of the enum Size, whose value is the index. A Medium node 200
  // wide gets wheels of 240, stars from 6 to 14 and a radius of 100.
  constexpr FractionsOfWidth kFractionsBySize[] = {
      {.shine = 0.8f, .smallestStar = 0.02f, .largestStar = 0.05f},
      {.shine = 1.2f, .smallestStar = 0.03f, .largestStar = 0.07f},
      {.shine = 1.6f, .smallestStar = 0.05f, .largestStar = 0.1f}};
  const FractionsOfWidth& fractions = kFractionsBySize[static_cast<int>(size)];
  const float width = std::trunc(Self().Size().x);
  shineGFX->Self().SetSize(Vec2(fractions.shine * width));
  shineGFX2->Self().SetSize(Vec2(fractions.shine * width));
  starsPS->size = {fractions.smallestStar * width, fractions.largestStar * width};
  starsPS->radius = width / 2;
  constexpr int kForever = -1;
  AlphaTo(*shineGFX, 0.4f, 1.8).Eased(Ease::SineSwing).Loops(kForever).BackAndForth();
  // The delay and the different duration keep the two wheels from pulsing in step.
  AlphaTo(*shineGFX2, 0.3f, 1.5).Delay(0.9).Eased(Ease::SineSwing).Loops(kForever).BackAndForth();
  constexpr float kDegreesPerSecond = 8;
  RotateEndlessly(shineGFX->Self(), kDegreesPerSecond);
  RotateEndlessly(shineGFX2->Self(), -kDegreesPerSecond);
}

void RotatingSparklyShineEnergy::OnCreate() {
  starsPS->size = {20, 60};
  starsPS->radius = 180;
  shineGFX->Self().SetSize(Vec2(330));
}

void RotatingSparklyShineEnergy::OnFrame() {
  shineGFX->Self().SetTurn(shineGFX->Self().Turn() + static_cast<float>(10 * GameClock().delta));
}

void RotatingSparklyShineEnergy::Destroy() {
  if (starsPS) starsPS->Destroy();
  // A disabled component gets no more OnFrame calls. The picture of the wheel itself stays
  // visible.
  SetEnabled(false);
}

}  // namespace HiddenObject
