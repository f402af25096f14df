#include "utils/spare/AnimationCurveFactory.h"

namespace Zelbrook::Utils {

using Engine::KeyCurve;

KeyCurve AnimationCurveFactory::EasedLinear(float timeStart, float valueStart, float timeEaseStart,
                                            float timeEnd, float valueEnd, float timeEaseEnd,
                                            float easeAmount) {
  const auto share = [=](float time) { return (time - timeStart) / (timeEnd - timeStart); };
  if (timeEaseStart > timeEaseEnd || share(timeEaseEnd) < 0.6f) {
    return KeyCurve::Straight(timeStart, valueStart, timeEnd, valueEnd);
  }
  const auto onLine = [=](float time) {
    return Engine::Mix(valueStart, valueEnd, std::clamp(share(time), 0.f, 1.f));
  };
  const float innerStart = onLine(timeEaseStart) / easeAmount;
  const float innerEnd = valueEnd - (valueEnd - onLine(timeEaseEnd)) / easeAmount;
  const float slope = (innerEnd - innerStart) / (timeEaseEnd - timeEaseStart);
  return KeyCurve({{timeStart, valueStart, 0, 0},
                   {timeEaseStart, innerStart, slope, slope},
                   {timeEaseEnd, innerEnd, slope, slope},
                   {timeEnd, valueEnd, 0, 0}});
}

}  // namespace Zelbrook::Utils
