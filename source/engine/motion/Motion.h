#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "engine/motion/Curve.h"

namespace Engine {

class Motions;

// The part of a motion that sets the animated values. `progress` is the eased progress, which can be below 0
// or above 1.
class MotionTrack {
 public:
  virtual ~MotionTrack() = default;
  // Called after the delay, when the motion starts. This is the time to remember the current value.
  virtual void Begin() {}
  virtual void Apply(float progress) = 0;
  // Called between two repetitions of a loop.
  virtual void OnRepeat() {}
};

// Changes a value over time. A motion ends when its owner is destroyed. It is created by Animate,
// Component::After and the functions of canvas/CanvasMotions.h, and configured by chained calls:
//
//   MoveTo(card, {0, 40}, 0.3f).Delay(0.1f).Eased(Ease::BackEaseOut).OnEnd([=] { ... });
//
// By default a motion uses game time and the curve QuadEaseOut. The returned Motion is a handle to control
// the motion later. It can be discarded, and the motion continues.
class Motion {
 public:
  Motion() = default;

  Motion& Delay(double seconds);
  Motion& Eased(Curve curve);
  // Sets how often the motion is played; -1 repeats it endlessly. With BackAndForth, every second repetition
  // runs backwards, so Loops(2) goes to the target and back.
  Motion& Loops(int count);
  Motion& BackAndForth();
  Motion& InRealTime();
  // Keeps the motion after its end, so that it can be restarted.
  Motion& KeepForRestart();

  Motion& OnStart(std::function<void()> call);        // called after the delay
  Motion& OnValueChange(std::function<void()> call);  // called after every change of the value
  Motion& OnLoop(std::function<void()> call);         // called at the end of every repetition
  Motion& OnEnd(std::function<void()> call);  // called at the end of the last repetition, but not after Kill

  void Pause();
  void Resume();
  void Restart();
  void Rewind();    // returns to the start and pauses
  void Complete();  // jumps to the end at once and calls OnEnd
  void Kill();

  bool IsActive() const;   // false once the motion has ended or was killed
  bool IsPlaying() const;  // active and not paused
  double Elapsed() const;  // seconds since the end of the delay, over all repetitions

 private:
  friend class Motions;
  struct State;

  explicit Motion(std::shared_ptr<State> state) : state_(std::move(state)) {}

  std::shared_ptr<State> state_;
};

template <class T>
class TypedMotionTrack;

// A motion that changes one value to another.
template <class T>
class MotionTo : public Motion {
 public:
  // Sets the value to `start` at once, and starts the motion from there. Without this call, the motion starts
  // from the value that the object has when the delay is over.
  Motion& From(T start);

 private:
  template <class Value, class Getter, class Setter>
  friend MotionTo<Value> AnimateTo(Object& owner, Getter get, Value to, double seconds, Setter set);

  MotionTo(Motion motion, TypedMotionTrack<T>& track) : Motion(std::move(motion)), track_(&track) {}

  TypedMotionTrack<T>* track_;  // valid while the motion is active
};

// Updates all motions once per frame, in the order in which they were added.
class Motions {
 public:
  explicit Motions(const struct Clock& clock);
  ~Motions();

  // Adds a motion. Without a track it only waits and calls its callbacks.
  Motion Add(Object* owner, double seconds, std::unique_ptr<MotionTrack> track);
  void Step();
  size_t Count() const { return motions_.size(); }

 private:
  friend class Motion;

  void RemoveEndedMotions();
  std::vector<std::shared_ptr<Motion::State>> TakeEndedMotionsFromList();

  const Clock& clock_;
  std::vector<std::shared_ptr<Motion::State>> motions_;
};

// Animates a value from `from` to `to` by calling `setValue`.
template <class T, class Setter>
Motion Animate(Object& owner, T from, T to, double seconds, Setter setValue);

// Like Animate, but starts from the value that `get` returns when the motion starts.
template <class T, class Getter, class Setter>
MotionTo<T> AnimateTo(Object& owner, Getter get, T to, double seconds, Setter set);

// A timeline of callbacks and animations: Sequence(owner).At(0.5, call).At(0.2, 0.3, apply).Play()
class Sequence {
 public:
  explicit Sequence(Object& owner);
  ~Sequence();

  Sequence& At(double time, std::function<void()> call);
  // From `time` on, calls `apply` in every frame for `seconds`, with the eased progress from 0 to 1.
  Sequence& At(double time, double seconds, std::function<void(float)> apply,
               Curve curve = Ease::QuadEaseOut);
  Motion Play();

 private:
  struct Steps;

  Object* owner_;
  std::unique_ptr<Steps> steps_;
};

// Returns the offset, from -1 to 1, of a value that is pushed and then swings back while the swings become
// smaller. With elasticity 0 it only swings to the side to which it was pushed, with 1 equally far to both
// sides.
float PunchOffset(float progress, int vibrations, float elasticity);

// Returns the point at `progress` (0 to 1) of a smooth curve through all points.
template <class T>
T PointOnPath(const std::vector<T>& points, float progress);

// Implementation

Motion AddMotion(Object& owner, double seconds, std::unique_ptr<MotionTrack> track);

template <class T>
class TypedMotionTrack : public MotionTrack {
 public:
  virtual void StartFromValue(T value) = 0;
};

template <class T, class Getter, class Setter>
class ValueMotionTrack : public TypedMotionTrack<T> {
 public:
  ValueMotionTrack(Getter getValue, T endValue, Setter setValue)
      : getValue_(std::move(getValue)), setValue_(std::move(setValue)), endValue_(std::move(endValue)) {}
  void Begin() override {
    if (!startsAtValue_) startValue_ = getValue_();
  }
  void Apply(float progress) override { setValue_(Mix(startValue_, endValue_, progress)); }
  void StartFromValue(T value) override {
    startsAtValue_ = true;
    startValue_ = std::move(value);
    setValue_(startValue_);
  }

 private:
  Getter getValue_;
  Setter setValue_;
  T startValue_{}, endValue_;
  bool startsAtValue_ = false;
};

template <class T>
Motion& MotionTo<T>::From(T start) {
  if (IsActive()) track_->StartFromValue(std::move(start));
  return *this;
}

template <class T, class Getter, class Setter>
MotionTo<T> AnimateTo(Object& owner, Getter get, T to, double seconds, Setter set) {
  auto track =
      std::make_unique<ValueMotionTrack<T, Getter, Setter>>(std::move(get), std::move(to), std::move(set));
  auto& startable = *track;
  return {AddMotion(owner, seconds, std::move(track)), startable};
}

template <class T, class Setter>
Motion Animate(Object& owner, T from, T to, double seconds, Setter setValue) {
  setValue(from);
  return AnimateTo(owner, [from] { return from; }, std::move(to), seconds, std::move(setValue));
}

// Returns a point on the Catmull-Rom curve from `start` (t = 0) to `end` (t = 1). The points before and after
// this segment determine the direction of the curve at its two ends.
template <class T>
T CatmullRom(const T& before, const T& start, const T& end, const T& after, float t) {
  const float t2 = t * t, t3 = t2 * t;
  return (start * 2.f + (end - before) * t + (before * 2.f - start * 5.f + end * 4.f - after) * t2 +
          (start * 3.f - before - end * 3.f + after) * t3) *
         0.5f;
}

template <class T>
T PointOnPath(const std::vector<T>& points, float progress) {
  if (points.size() < 2) return points.empty() ? T{} : points.front();
  const int last = static_cast<int>(points.size()) - 1;
  const float distanceInSegments = std::clamp(progress, 0.f, 1.f) * static_cast<float>(last);
  const int segment = std::min(static_cast<int>(distanceInSegments), last - 1);
  const float t = distanceInSegments - static_cast<float>(segment);
  // The curve needs a neighbour on both sides of each segment. At the ends, extend it by a straight line.
  const T start = points[segment], end = points[segment + 1];
  const T before = segment > 0 ? points[segment - 1] : start + start - end;
  const T after = segment + 2 <= last ? points[segment + 2] : end + end - start;
  return CatmullRom(before, start, end, after, t);
}

}  // namespace Engine
