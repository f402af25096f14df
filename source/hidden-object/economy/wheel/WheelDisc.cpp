/*
 * Turns the wheel to a given segment with one eased motion, `spinning_`, whose value-change
 * callback makes the pointer flick along the way.
 */
#include "hidden-object/economy/wheel/WheelDisc.h"

#include "engine/canvas/CanvasMotions.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

using namespace Engine;

namespace {

// Less than half a segment (22.5 degrees), so the random offset cannot carry the stop over a
// border.
constexpr int kFullTurn = 360, kMaxAngleOffset = 10;

}  // namespace

void WheelDisc::SetPrizes(const WheelSegments& segments) {
  for (size_t i = 0; i < segments.size(); ++i) prizes.at(i)->init(segments[i].reward);
}

Motion WheelDisc::SpinTo(const WheelRewardVO& segment) {
  const int randomOffset = Shared<Random>().Between(-kMaxAngleOffset, kMaxAngleOffset);
  // For angle 90, offset 10 and 6 revolutions this is 90 - 10 - 2160 = -2080, which looks the same
  // as 80.
  const int endAngle = segment.angle - randomOffset - revolutions * kFullTurn;
  FlickWheelPointer();
  // A turn of -2080 becomes 80 here, so the next spin again covers its full revolutions.
  const float startAngle = std::remainder(Self().Turn(), float{kFullTurn});
  spinning_ =
      TurnTo(Self(), static_cast<float>(endAngle), spinDuration).From(startAngle).Eased(Ease::QuartEaseOut);
  FlickWheelPointerDuringSpin();
  return spinning_;
}

void WheelDisc::FlickWheelPointerDuringSpin() {
  // The callback reads `spinning_`, so SpinTo must assign that first. `flickTiming` keeps its
  // state between calls.
  spinning_.OnValueChange([this, flickTiming = PointerFlickTiming(angleThreshold)]() mutable {
    const auto elapsedFraction = static_cast<float>(spinning_.Elapsed() / spinDuration);
    if (flickTiming.ShouldFlickWheelPointer(elapsedFraction, Self().Turn(), pointerFlick_.IsActive()))
      FlickWheelPointer();
  });
}

void WheelDisc::FlickWheelPointer() {
  pointerFlick_.Kill();
  pointerFlick_ = TurnTo(*peg, pegRot, pegRotDuration).From(0).Loops(2).BackAndForth();
}

}  // namespace HiddenObject
