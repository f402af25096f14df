/*
 * Maps progress to eased progress in two ways: through a table of fixed functions and through
 * curves made of keys. The free function Evaluate uses the number of an Ease value as an index
 * into kFunctions, so both must keep the same order. The functions expect x from 0 to 1, and the
 * InOut and OutIn versions join two halves that meet at 0.5. KeyCurve::Evaluate instead finds the
 * two keys around a time and interpolates between them.
 */
#include "engine/motion/Curve.h"

namespace Engine {
namespace {

constexpr float kHalfPi = 1.5707964f, kPi = 3.1415927f;

// At x = 1 the formula would give 1 - 2^-10, about 0.999, so the end is returned exactly. ExpoIn
// has the same gap at x = 0.
float ExpoOut(float x) {
  return x == 1 ? 1 : 1 - std::exp2(-10 * x);
}
float ExpoIn(float x) {
  return x == 0 ? 0 : std::exp2(10 * (x - 1));
}
float ExpoInOut(float x) {
  if (x == 0 || x == 1) return x;
  const float u = 2 * x;
  return u < 1 ? std::exp2(10 * (u - 1)) / 2 : (2 - std::exp2(-10 * (u - 1))) / 2;
}

float CircOut(float x) {
  return std::sqrt(1 - (x - 1) * (x - 1));
}
float CircIn(float x) {
  return 1 - std::sqrt(1 - x * x);
}
float CircInOut(float x) {
  const float u = 2 * x;
  return u < 1 ? (1 - std::sqrt(1 - u * u)) / 2 : (std::sqrt(1 - (u - 2) * (u - 2)) + 1) / 2;
}

float QuadOut(float x) {
  return -x * (x - 2);
}
float QuadIn(float x) {
  return x * x;
}
float QuadInOut(float x) {
  const float u = 2 * x;
  return u < 1 ? u * u / 2 : -((u - 1) * (u - 3) - 1) / 2;
}

float SineOut(float x) {
  return std::sin(x * kHalfPi);
}
float SineIn(float x) {
  return 1 - std::cos(x * kHalfPi);
}
// Unlike the other InOut curves, this one has the shape of SineOut in its first half and of SineIn in its
// second half.
float SineInOut(float x) {
  const float u = 2 * x;
  return u < 1 ? std::sin(u * kHalfPi) / 2 : -(std::cos((u - 1) * kHalfPi) - 2) / 2;
}

template <int Power>
float Raised(float x) {
  float result = x;
  for (int i = 1; i < Power; ++i) result *= x;
  return result;
}
// Cubic, quartic and quintic curves differ only in the power. Where a curve slows down, a negative number is
// raised to this power. If the power is even, the result is positive, and kSign makes it negative again.
template <int Power>
constexpr float kSign = Power % 2 ? 1.f : -1.f;
template <int Power>
float PowerOut(float x) {
  // For x = 0.5, the cubic curve gives -0.125 + 1 = 0.875 and the quartic curve -0.0625 + 1 =
  // 0.9375.
  return kSign<Power> * Raised<Power>(x - 1) + 1;
}
template <int Power>
float PowerInOut(float x) {
  const float u = 2 * x;
  return u < 1 ? Raised<Power>(u) / 2 : (kSign<Power> * Raised<Power>(u - 2) + 2) / 2;
}

// The shift by a quarter period makes the wave -1 at x = 0. ElasticOut therefore starts at 1 * -1
// + 1 = 0, and the halves of ElasticInOut meet at 0.5.
float ElasticWave(float x, float period) {
  return std::sin((x - period / 4) * 2 * kPi / period);
}
float ElasticOut(float x) {
  return x == 1 ? 1 : std::exp2(-10 * x) * ElasticWave(x, 0.3f) + 1;
}
float ElasticIn(float x) {
  return x == 1 ? 1 : -std::exp2(10 * (x - 1)) * ElasticWave(x - 1, 0.3f);
}
float ElasticInOut(float x) {
  constexpr float period = 0.3f * 1.5f;
  if (x == 1) return 1;
  const float y = 2 * x - 1;
  return y < 0 ? -std::exp2(10 * y) * ElasticWave(y, period) / 2
               : std::exp2(-10 * y) * ElasticWave(y, period) / 2 + 1;
}

// The first parabola rises from 0 to 1, and the other three dip from 1 and return to it. Since
// 7.5625 is 2.75 * 2.75, the second one starts at 0.5 * 0.5 + 0.75 = 1, without a jump.
float BounceOut(float x) {
  if (x < 1 / 2.75f) return 7.5625f * x * x;
  const auto hop = [x](float centre, float height) { return 7.5625f * (x - centre) * (x - centre) + height; };
  if (x < 2 / 2.75f) return hop(1.5f / 2.75f, 0.75f);
  if (x < 2.5f / 2.75f) return hop(2.25f / 2.75f, 0.9375f);
  return hop(2.625f / 2.75f, 0.984375f);
}
float BounceIn(float x) {
  return 1 - BounceOut(1 - x);
}
float BounceInOut(float x) {
  return x < 0.5f ? BounceIn(2 * x) / 2 : BounceOut(2 * x - 1) / 2 + 0.5f;
}

constexpr float kOvershoot = 1.70158f, kOvershootInOut = 1.70158f * 1.525f;
float BackOut(float x) {
  const float y = x - 1;
  return y * y * ((kOvershoot + 1) * y + kOvershoot) + 1;
}
// The result is negative for x between 0 and about 0.63, and lowest, about -0.1, near x = 0.42.
float BackIn(float x) {
  return x * x * ((kOvershoot + 1) * x - kOvershoot);
}
float BackInOut(float x) {
  const float u = 2 * x, y = u - 2;
  return u < 1 ? u * u * ((kOvershootInOut + 1) * u - kOvershootInOut) / 2
               : (y * y * ((kOvershootInOut + 1) * y + kOvershootInOut) + 2) / 2;
}

using Function = float (*)(float);

// Uses the curve `Out` for the first half and `In` for the second half.
template <Function Out, Function In>
float OutIn(float x) {
  return x < 0.5f ? Out(2 * x) / 2 : 0.5f + In(2 * x - 1) / 2;
}

float Linear(float x) {
  return x;
}
float SineSwing(float x) {
  return (1 - std::cos(x * kPi)) / 2;
}

// In the same order as the values of Ease.
constexpr Function kFunctions[] = {
    Linear,
    ExpoOut,
    ExpoIn,
    ExpoInOut,
    OutIn<ExpoOut, ExpoIn>,
    CircOut,
    CircIn,
    CircInOut,
    OutIn<CircOut, CircIn>,
    QuadOut,
    QuadIn,
    QuadInOut,
    OutIn<QuadOut, QuadIn>,
    SineOut,
    SineIn,
    SineInOut,
    OutIn<SineOut, SineIn>,
    PowerOut<3>,
    Raised<3>,
    PowerInOut<3>,
    OutIn<PowerOut<3>, Raised<3>>,
    PowerOut<4>,
    Raised<4>,
    PowerInOut<4>,
    OutIn<PowerOut<4>, Raised<4>>,
    PowerOut<5>,
    Raised<5>,
    PowerInOut<5>,
    OutIn<PowerOut<5>, Raised<5>>,
    ElasticOut,
    ElasticIn,
    ElasticInOut,
    OutIn<ElasticOut, ElasticIn>,
    BounceOut,
    BounceIn,
    BounceInOut,
    OutIn<BounceOut, BounceIn>,
    BackOut,
    BackIn,
    BackInOut,
    OutIn<BackOut, BackIn>,
    SineSwing,
};

}  // namespace

float Evaluate(Ease ease, float x) {
  // A negative value becomes a huge number here, so the single comparison rejects it too.
  const auto number = static_cast<size_t>(ease);
  if (number >= std::size(kFunctions))
    throw std::out_of_range(fmt::format("There is no easing curve {}", number));
  return kFunctions[number](x);
}

KeyCurve KeyCurve::EaseInOut(float startTime, float startValue, float endTime, float endValue) {
  return KeyCurve({{startTime, startValue, 0, 0}, {endTime, endValue, 0, 0}});
}

KeyCurve KeyCurve::Straight(float startTime, float startValue, float endTime, float endValue) {
  // Tangents are changes of value per unit of time. The check avoids a division by 0 if both keys
  // have the same time.
  const float slope = endTime == startTime ? 0 : (endValue - startValue) / (endTime - startTime);
  return KeyCurve({{startTime, startValue, slope, slope}, {endTime, endValue, slope, slope}});
}

float KeyCurve::Evaluate(float time) const {
  if (keys.empty()) return 0;
  if (time <= keys.front().time) return keys.front().value;
  if (time >= keys.back().time) return keys.back().value;
  // The checks above leave a time between the first and the last key, so there is a key on both
  // sides. If several keys share a time, the last of them starts the segment, so the span is above
  // 0 and the value jumps there.
  const auto next =
      std::upper_bound(keys.begin(), keys.end(), time, [](float t, const Key& key) { return t < key.time; });
  const Key &a = *(next - 1), &b = *next;
  const float span = b.time - a.time, t = (time - a.time) / span, t2 = t * t, t3 = t2 * t;
  // Cubic Hermite interpolation. The tangents are multiplied by the span because t runs from 0 to
  // 1. For the keys (0, 0) and (2, 10) with slope 5, time 1 gives 1.25 + 5 - 1.25 = 5.
  return (2 * t3 - 3 * t2 + 1) * a.value + (t3 - 2 * t2 + t) * a.outTangent * span +
         (3 * t2 - 2 * t3) * b.value + (t3 - t2) * b.inTangent * span;
}

}  // namespace Engine
