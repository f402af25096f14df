/*
 * Builds a curve of four keys, flat at both ends, whose two inner keys share the slope of the line
 * between them.
 */
#include "utils/spare/AnimationCurveFactory.h"

namespace Zelbrook::Utils {

using Engine::KeyCurve;

KeyCurve AnimationCurveFactory::EasedLinear(float timeStart, float valueStart, float timeEaseStart,
                                            float timeEnd, float valueEnd, float timeEaseEnd,
                                            float easeAmount) {
  const auto fractionAt = [=](float time) { return (time - timeStart) / (timeEnd - timeStart); };
  const bool isTooShortForEasing = timeEaseStart > timeEaseEnd || fractionAt(timeEaseEnd) < 0.6f;
  if (isTooShortForEasing) return KeyCurve::Straight(timeStart, valueStart, timeEnd, valueEnd);
  const auto straightLineAt = [=](float time) {
    return Engine::Mix(valueStart, valueEnd, std::clamp(fractionAt(time), 0.f, 1.f));
  };
  // From 0 to 1 in both time and value, with easing times of 0.2 and 0.8 and an easeAmount of 2,
  // the inner keys get the values 0.1 and 0.9, and their slope is 0.8 / 0.6, about 1.33.
  const float valueEaseStart = straightLineAt(timeEaseStart) / easeAmount;
  const float valueEaseEnd = valueEnd - (valueEnd - straightLineAt(timeEaseEnd)) / easeAmount;
  const float slope = (valueEaseEnd - valueEaseStart) / (timeEaseEnd - timeEaseStart);
  return KeyCurve({{timeStart, valueStart, 0, 0},
                   {timeEaseStart, valueEaseStart, slope, slope},
                   {timeEaseEnd, valueEaseEnd, slope, slope},
                   {timeEnd, valueEnd, 0, 0}});
}

}  // namespace Zelbrook::Utils
