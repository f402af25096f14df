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

// What a motion moves. Progress is the eased one and may go beyond 0 and 1.
class Track {
 public:
  virtual ~Track() = default;
  // Called when the delay is over and the motion begins: the time to remember the present value.
  virtual void Begin() {}
  virtual void Apply(float progress) = 0;
  // Called between two legs of a loop.
  virtual void EndLeg() {}
};

// Changes something over time; ends with its owner. Made by Animate, by Component::After and the functions of
// canvas/CanvasMotions.h, then shaped by chained calls:
//
//   MoveTo(card, {0, 40}, 0.3f).Delay(0.1f).Eased(Ease::BackEaseOut).OnEnd([=] { ... });
//
// Runs on game time and eases out quadratically unless told otherwise. A handle may be kept to steer the
// motion, or dropped: the motion runs on.
class Motion {
 public:
  Motion() = default;

  Motion& Delay(double seconds);
  Motion& Eased(Curve curve);
  // A loop is one leg: two of them, back and forth, go there and back once. -1 is endless.
  Motion& Loops(int legs);
  Motion& BackAndForth();
  Motion& InRealTime();
  // Stays usable after its end: it can be restarted.
  Motion& Kept();

  Motion& OnStart(std::function<void()> call);  // when the delay is over
  Motion& OnStep(std::function<void()> call);   // after every change
  Motion& OnLoop(std::function<void()> call);   // at the end of every leg
  Motion& OnEnd(std::function<void()> call);    // at the end of the last one; not when killed

  void Pause();
  void Resume();
  void Restart();
  void Rewind();    // back at the start, and paused
  void Complete();  // to the end now, calling OnEnd
  void Kill();

  bool IsActive() const;   // neither ended nor killed
  bool IsPlaying() const;  // active and not paused
  double Elapsed() const;  // seconds since the delay was over, all legs together

 private:
  friend class Motions;
  struct State;

  explicit Motion(std::shared_ptr<State> state) : state_(std::move(state)) {}

  std::shared_ptr<State> state_;
};

template <class T>
class StartableTrack;

// A motion of one value to another.
template <class T>
class MotionTo : public Motion {
 public:
  // Sets the value at once and starts from there rather than from what it is when the motion begins.
  Motion& From(T start);

 private:
  template <class Value, class Getter, class Setter>
  friend MotionTo<Value> AnimateTo(Object&, Getter, Value, double, Setter);

  MotionTo(Motion motion, StartableTrack<T>& track) : Motion(std::move(motion)), track_(&track) {}

  StartableTrack<T>* track_;  // lives as long as the motion is active
};

// Steps all motions once a frame, in the order in which they were made.
class Motions {
 public:
  explicit Motions(const struct Clock& clock);
  ~Motions();

  // Without a track it is a mere delay.
  Motion Add(Object* owner, double seconds, std::unique_ptr<Track> track);
  void Step();
  size_t Count() const { return motions_.size(); }

 private:
  friend class Motion;

  void DropEnded();

  const Clock& clock_;
  std::vector<std::shared_ptr<Motion::State>> motions_;
};

// Moves any value through a setter, from one value to another.
template <class T, class Setter>
Motion Animate(Object& owner, T from, T to, double seconds, Setter set);

// The same from the value that the getter gives when the motion begins.
template <class T, class Getter, class Setter>
MotionTo<T> AnimateTo(Object& owner, Getter get, T to, double seconds, Setter set);

// Calls and motions at given times on one clock: Sequence(owner).At(0.5, call).At(0.2, 0.3, apply).Play()
class Sequence {
 public:
  explicit Sequence(Object& owner);
  ~Sequence();

  Sequence& At(double time, std::function<void()> call);
  // Calls with the eased progress 0..1 over a stretch of time.
  Sequence& At(double time, double seconds, std::function<void(float)> apply,
               Curve curve = Ease::QuadEaseOut);
  Motion Play();

 private:
  struct Steps;

  Object* owner_;
  std::unique_ptr<Steps> steps_;
};

// Where a value stands that is struck and swings back, in -1..1, fading over the progress 0..1.
// Elasticity 0 only swings to the struck side, 1 as far to the other.
float PunchOffset(float progress, int vibrations, float elasticity);

// A point on the smooth line through all points.
template <class T>
T PointOnPath(const std::vector<T>& points, float progress);

// Implementation

Motion AddMotion(Object& owner, double seconds, std::unique_ptr<Track> track);

template <class T>
class StartableTrack : public Track {
 public:
  virtual void StartAt(T value) = 0;
};

template <class T, class Getter, class Setter>
class ValueTrack : public StartableTrack<T> {
 public:
  ValueTrack(Getter get, T to, Setter set) : get_(std::move(get)), set_(std::move(set)), to_(std::move(to)) {}
  void Begin() override {
    if (!startsAtValue_) from_ = get_();
  }
  void Apply(float progress) override { set_(Mix(from_, to_, progress)); }
  void StartAt(T value) override {
    startsAtValue_ = true;
    from_ = std::move(value);
    set_(from_);
  }

 private:
  Getter get_;
  Setter set_;
  T from_{}, to_;
  bool startsAtValue_ = false;
};

template <class T>
Motion& MotionTo<T>::From(T start) {
  if (IsActive()) track_->StartAt(std::move(start));
  return *this;
}

template <class T, class Getter, class Setter>
MotionTo<T> AnimateTo(Object& owner, Getter get, T to, double seconds, Setter set) {
  auto track = std::make_unique<ValueTrack<T, Getter, Setter>>(std::move(get), std::move(to), std::move(set));
  auto& startable = *track;
  return {AddMotion(owner, seconds, std::move(track)), startable};
}

template <class T, class Setter>
Motion Animate(Object& owner, T from, T to, double seconds, Setter set) {
  set(from);
  return AnimateTo(owner, [from] { return from; }, std::move(to), seconds, std::move(set));
}

template <class T>
T PointOnPath(const std::vector<T>& points, float progress) {
  if (points.size() < 2) return points.empty() ? T{} : points.front();
  const int last = static_cast<int>(points.size()) - 1;
  const float place = std::clamp(progress, 0.f, 1.f) * static_cast<float>(last);
  const int leg = std::min(static_cast<int>(place), last - 1);
  const float t = place - static_cast<float>(leg), t2 = t * t, t3 = t2 * t;
  // Beyond its ends the line goes on straight.
  const T a = points[leg], b = points[leg + 1];
  const T before = leg > 0 ? points[leg - 1] : a + a - b;
  const T after = leg + 2 <= last ? points[leg + 2] : b + b - a;
  return (a * 2.f + (b - before) * t + (before * 2.f - a * 5.f + b * 4.f - after) * t2 +
          (a * 3.f - before - b * 3.f + after) * t3) *
         0.5f;
}

}  // namespace Engine
