#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Json.h"

namespace Engine {

// The easing curves. Content files can store their numbers, so the order of existing values must not change.
enum class Ease : int32_t {
  Linear,
  ExpoEaseOut,
  ExpoEaseIn,
  ExpoEaseInOut,
  ExpoEaseOutIn,
  CircEaseOut,
  CircEaseIn,
  CircEaseInOut,
  CircEaseOutIn,
  QuadEaseOut,
  QuadEaseIn,
  QuadEaseInOut,
  QuadEaseOutIn,
  SineEaseOut,
  SineEaseIn,
  SineEaseInOut,
  SineEaseOutIn,
  CubicEaseOut,
  CubicEaseIn,
  CubicEaseInOut,
  CubicEaseOutIn,
  QuartEaseOut,
  QuartEaseIn,
  QuartEaseInOut,
  QuartEaseOutIn,
  QuintEaseOut,
  QuintEaseIn,
  QuintEaseInOut,
  QuintEaseOutIn,
  ElasticEaseOut,
  ElasticEaseIn,
  ElasticEaseInOut,
  ElasticEaseOutIn,
  BounceEaseOut,
  BounceEaseIn,
  BounceEaseInOut,
  BounceEaseOutIn,
  BackEaseOut,
  BackEaseIn,
  BackEaseInOut,
  BackEaseOutIn,
  // Slow at both ends and fast in the middle, like a pendulum. SineEaseInOut, whose name usually means this
  // shape, is here fast at its ends and slow in the middle.
  SineSwing,
};
ENUM_NAMES(Ease, Linear, ExpoEaseOut, ExpoEaseIn, ExpoEaseInOut, ExpoEaseOutIn, CircEaseOut, CircEaseIn,
           CircEaseInOut, CircEaseOutIn, QuadEaseOut, QuadEaseIn, QuadEaseInOut, QuadEaseOutIn, SineEaseOut,
           SineEaseIn, SineEaseInOut, SineEaseOutIn, CubicEaseOut, CubicEaseIn, CubicEaseInOut,
           CubicEaseOutIn, QuartEaseOut, QuartEaseIn, QuartEaseInOut, QuartEaseOutIn, QuintEaseOut,
           QuintEaseIn, QuintEaseInOut, QuintEaseOutIn, ElasticEaseOut, ElasticEaseIn, ElasticEaseInOut,
           ElasticEaseOutIn, BounceEaseOut, BounceEaseIn, BounceEaseInOut, BounceEaseOutIn, BackEaseOut,
           BackEaseIn, BackEaseInOut, BackEaseOutIn, SineSwing)

// Returns the eased progress for x from 0 to 1. The result of Back and Elastic curves can be below 0 or above
// 1. Throws std::out_of_range if `ease` is not a valid value.
float Evaluate(Ease ease, float x);

struct CurveKey {
  float time = 0, value = 0, inTangent = 0, outTangent = 0;
  FIELDS(time, value, inTangent, outTangent)
};

// A smooth curve through a list of keys. Before the first and after the last key, the value is constant.
class KeyCurve {
 public:
  using Key = CurveKey;

  KeyCurve() = default;
  explicit KeyCurve(std::vector<Key> keys) : keys(std::move(keys)) {}
  static KeyCurve EaseInOut(float startTime, float startValue, float endTime, float endValue);
  static KeyCurve Straight(float startTime, float startValue, float endTime, float endValue);

  float Evaluate(float time) const;

  std::vector<Key> keys;  // sorted by time
  FIELDS(keys)
};

// An easing function: one of the values of Ease, a KeyCurve or any function of the progress.
class Curve {
 public:
  Curve(Ease ease = Ease::Linear) : ease_(ease) {}
  Curve(KeyCurve keys) : function_([keys = std::move(keys)](float x) { return keys.Evaluate(x); }) {}
  Curve(std::function<float(float)> function) : function_(std::move(function)) {}

  float operator()(float x) const { return function_ ? function_(x) : Engine::Evaluate(ease_, x); }

 private:
  Ease ease_ = Ease::Linear;
  std::function<float(float)> function_;
};

}  // namespace Engine
