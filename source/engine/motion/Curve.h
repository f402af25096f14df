#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/Json.h"

namespace Engine {

// The named easing curves. Their numbers are stored in content, so a curve keeps its number.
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
  // SineEaseInOut is quick at its ends and slow in the middle; this one swings like a pendulum.
  SineSwing,
};
ENUM_NAMES(Ease, Linear, ExpoEaseOut, ExpoEaseIn, ExpoEaseInOut, ExpoEaseOutIn, CircEaseOut, CircEaseIn,
           CircEaseInOut, CircEaseOutIn, QuadEaseOut, QuadEaseIn, QuadEaseInOut, QuadEaseOutIn, SineEaseOut,
           SineEaseIn, SineEaseInOut, SineEaseOutIn, CubicEaseOut, CubicEaseIn, CubicEaseInOut,
           CubicEaseOutIn, QuartEaseOut, QuartEaseIn, QuartEaseInOut, QuartEaseOutIn, QuintEaseOut,
           QuintEaseIn, QuintEaseInOut, QuintEaseOutIn, ElasticEaseOut, ElasticEaseIn, ElasticEaseInOut,
           ElasticEaseOutIn, BounceEaseOut, BounceEaseIn, BounceEaseInOut, BounceEaseOutIn, BackEaseOut,
           BackEaseIn, BackEaseInOut, BackEaseOutIn, SineSwing)

// The eased progress at x in 0..1. Back and elastic curves go beyond 0 and 1 on their way. Content may hold a
// number without a curve: that throws std::out_of_range.
float Evaluate(Ease ease, float x);

// A curve through keys, smooth between them and flat outside.
class KeyCurve {
 public:
  struct Key {
    float time = 0, value = 0, inTangent = 0, outTangent = 0;
    FIELDS(time, value, inTangent, outTangent)
  };

  KeyCurve() = default;
  explicit KeyCurve(std::vector<Key> keys) : keys(std::move(keys)) {}
  static KeyCurve EaseInOut(float startTime, float startValue, float endTime, float endValue);
  static KeyCurve Straight(float startTime, float startValue, float endTime, float endValue);

  float Evaluate(float time) const;

  std::vector<Key> keys;  // in order of time
  FIELDS(keys)
};

// Any way of easing: a named curve, one through keys, or a function of the progress.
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
