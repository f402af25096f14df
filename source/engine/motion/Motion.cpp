/*
 * Advances a list of motions once per frame. Motions::Step passes the frame time to
 * Motion::State::Step, which waits for the delay, and RunRepetitions then counts the repetitions
 * and applies the eased progress to the track. The list and the Motion handles share the state, so
 * a motion continues without its handle. Callbacks can kill, restart or complete their own motion,
 * so IsActive is checked repeatedly, and ended motions leave the list only after the loop. A
 * Sequence is a motion whose track runs a list of timed steps.
 */
#include "engine/motion/Motion.h"

#include <numbers>

#include "engine/base/MustHold.h"
#include "engine/base/Report.h"
#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr double kTolerance = 1e-6;  // allows for rounding errors in the sum of frame times

}  // namespace

struct Motion::State {
  // A shared_ptr, so that a callback stays alive while it runs, even if it replaces itself by another one.
  using SharedCall = std::shared_ptr<const std::function<void()>>;
  // The callbacks are stored separately, because most motions have none, and the state of a motion should
  // stay small for the loop that updates all motions in each frame.
  struct Callbacks {
    SharedCall onStart, onValueChange, onLoop, onEnd;
  };

  Motions* motions = nullptr;
  Ref<Object> owner;
  std::unique_ptr<MotionTrack> track;
  std::unique_ptr<Callbacks> callbacks;
  Curve curve = Ease::QuadEaseOut;
  double duration = 0, delay = 0;
  // In seconds, since the start of the delay or, after the delay, since the start of the current repetition.
  double time = 0;
  long madeInFrame = 0;
  int loops = 1, repetition = 0;
  bool hadOwnerAtStart = false, backAndForth = false, realTime = false, isKeptForRestart = false;
  bool begun = false, paused = false, ending = false, active = true, isInList = true;

  // Distinguishes a motion that was added without an owner, which may run on, from one whose owner
  // is gone.
  bool HasOwner() const { return !hadOwnerAtStart || owner; }
  bool IsActive() const { return active && HasOwner(); }
  bool CanRestart() const { return (active || isKeptForRestart) && HasOwner(); }

  void Step(double delta);
  void RunRepetitions();
  void Apply(double progress);
  void Finish();
  void Reset();
  void DestroyTrackAndCallbacks();
  void Call(SharedCall Callbacks::* which) const;
  void Set(SharedCall Callbacks::* which, std::function<void()> call);
};

void Motion::State::Step(double delta) {
  time += delta;
  if (!begun) {
    if (time < delay - kTolerance) return;
    // Time beyond the delay counts for the first repetition: a delay of 0.1 and a first frame of
    // 0.25 leave 0.15.
    time -= delay;
    begun = true;
    if (track) track->Begin();
    Call(&Callbacks::onStart);
  }
  if (IsActive() && !paused) RunRepetitions();
}

void Motion::State::RunRepetitions() {
  // One long frame can contain several repetitions: with a duration of 1 and 3 loops, a time of
  // 2.5 runs the body twice and leaves 0.5 for Apply.
  while (IsActive() && time >= duration - kTolerance) {
    ++repetition;
    if (loops >= 0 && repetition >= loops) return Finish();
    time -= duration;
    if (track) track->OnRepeat();
    Call(&Callbacks::onLoop);
    if (duration <= 0) break;  // an endless motion with a duration of 0 is repeated once per frame
  }
  // If onLoop restarted the motion, `begun` is false, and the track must not be applied before its
  // next Begin.
  if (IsActive() && begun) Apply(duration > 0 ? std::clamp(time / duration, 0., 1.) : 1);
}

void Motion::State::Apply(double progress) {
  // Repetitions count from 0, so the odd ones run backwards. Progress is reversed before easing,
  // so the way back passes through the same values.
  const bool backwards = backAndForth && repetition % 2 == 1;
  if (track) track->Apply(curve(static_cast<float>(backwards ? 1 - progress : progress)));
  Call(&Callbacks::onValueChange);
}

void Motion::State::Finish() {
  // The motion is still active while Apply calls onValueChange. This flag keeps a call of Complete
  // from there from entering Finish again.
  ending = true;
  // RunRepetitions has already counted one too far, and Complete can come from an earlier
  // repetition. Apply needs the last index for the direction: with Loops(2) and BackAndForth it is
  // 1, so the motion ends where it started.
  repetition = std::max(loops, 1) - 1;
  time = duration;
  Apply(1);
  if (!IsActive()) return;
  // Cleared before the last callbacks, so that a Restart in onEnd, possible after KeepForRestart,
  // is not undone.
  active = false;
  Call(&Callbacks::onLoop);
  Call(&Callbacks::onEnd);
}

void Motion::State::Reset() {
  time = 0;
  repetition = 0;
  begun = ending = false;
  active = true;
  madeInFrame = motions->clock_.frame;
}

void Motion::State::DestroyTrackAndCallbacks() {
  track.reset();
  callbacks.reset();
}

void Motion::State::Call(SharedCall Callbacks::* which) const {
  if (const SharedCall call = callbacks ? (*callbacks).*which : nullptr) (*call)();
}

void Motion::State::Set(SharedCall Callbacks::* which, std::function<void()> call) {
  if (!callbacks) callbacks = std::make_unique<Callbacks>();
  (*callbacks).*which = call ? std::make_shared<const std::function<void()>>(std::move(call)) : nullptr;
}

Motion& Motion::Delay(double seconds) {
  state_->delay = seconds;
  return *this;
}
Motion& Motion::Eased(Curve curve) {
  state_->curve = std::move(curve);
  return *this;
}
// 0 plays the motion once, like 1, and any negative number repeats it endlessly.
Motion& Motion::Loops(int count) {
  state_->loops = count;
  return *this;
}
Motion& Motion::BackAndForth() {
  state_->backAndForth = true;
  return *this;
}
Motion& Motion::InRealTime() {
  state_->realTime = true;
  return *this;
}
Motion& Motion::KeepForRestart() {
  state_->isKeptForRestart = true;
  return *this;
}
Motion& Motion::OnStart(std::function<void()> call) {
  state_->Set(&State::Callbacks::onStart, std::move(call));
  return *this;
}
Motion& Motion::OnValueChange(std::function<void()> call) {
  state_->Set(&State::Callbacks::onValueChange, std::move(call));
  return *this;
}
Motion& Motion::OnLoop(std::function<void()> call) {
  state_->Set(&State::Callbacks::onLoop, std::move(call));
  return *this;
}
Motion& Motion::OnEnd(std::function<void()> call) {
  state_->Set(&State::Callbacks::onEnd, std::move(call));
  return *this;
}

void Motion::Pause() {
  if (state_) state_->paused = true;
}

void Motion::Resume() {
  if (state_) state_->paused = false;
}

void Motion::Restart() {
  if (!state_ || !state_->CanRestart()) return;
  state_->Reset();
  state_->paused = false;
  if (!state_->isInList) {
    state_->isInList = true;
    state_->motions->motions_.push_back(state_);
  }
}

void Motion::Rewind() {
  if (!state_ || !state_->CanRestart()) return;
  const bool hadBegun = state_->begun;
  Restart();
  state_->paused = true;
  // Goes back to the start now, because a track that reads its start value in Begin would
  // otherwise take the current value when the motion resumes. Before the first Begin there is
  // nothing to undo.
  if (hadBegun && state_->track) state_->track->Apply(state_->curve(0));
}

void Motion::Complete() {
  if (!IsActive() || state_->ending) return;
  if (!state_->begun) {
    // Even when the delay is skipped, Begin must come before Finish, because the track can read
    // its start value there.
    state_->begun = true;
    if (state_->track) state_->track->Begin();
    state_->Call(&State::Callbacks::onStart);
  }
  if (IsActive()) state_->Finish();
}

// Only marks the motion. The next removal in Motions::Step destroys the track and callbacks, so a
// callback can kill its own motion while it runs.
void Motion::Kill() {
  if (state_) state_->active = false;
}

bool Motion::IsActive() const {
  return state_ && state_->IsActive();
}
bool Motion::IsPlaying() const {
  return IsActive() && !state_->paused;
}
double Motion::Elapsed() const {
  // During the delay, `time` measures the delay, so the result is 0. Half a second into the third
  // repetition of 2 seconds, it is 2 * 2 + 0.5 = 4.5.
  return state_ && state_->begun ? state_->repetition * state_->duration + state_->time : 0;
}

Motions::Motions(const Clock& clock) : clock_(clock) {}
Motions::~Motions() = default;

Motion Motions::Add(Object* owner, double seconds, std::unique_ptr<MotionTrack> track) {
  MustHold(std::isfinite(seconds));
  auto state = std::make_shared<Motion::State>();
  state->motions = this;
  state->owner = owner;
  state->hadOwnerAtStart = owner != nullptr;
  state->duration = seconds;
  state->track = std::move(track);
  state->madeInFrame = clock_.frame;
  motions_.push_back(state);
  return Motion(std::move(state));
}

void Motions::Step() {
  // Motions that are added during this loop start in the next frame.
  const size_t countWithoutNewMotions = motions_.size();
  bool anyEnded = false;
  // Uses an index, because a callback can add motions, and the growing vector would invalidate
  // iterators.
  for (size_t i = 0; i < countWithoutNewMotions; ++i) {
    Motion::State& motion = *motions_[i];
    if (motion.IsActive() && !motion.paused) {
      const double delta = motion.realTime ? clock_.realDelta : clock_.delta;
      try {
        // The current frame's time passed before this motion was made or restarted, so it must not
        // count.
        const bool isNew = motion.madeInFrame == clock_.frame;
        motion.Step(isNew ? 0 : delta);
      } catch (...) {
        motion.active = false;
        ReportCaughtException("A motion failed");
      }
    }
    anyEnded |= !motion.IsActive();
  }
  if (anyEnded) RemoveEndedMotions();
}

// The callbacks are destroyed only after the list has been updated, because destroying the objects that they
// captured can start new motions.
void Motions::RemoveEndedMotions() {
  for (const auto& motion : TakeEndedMotionsFromList()) {
    if (!motion->isKeptForRestart) motion->DestroyTrackAndCallbacks();
  }
}

std::vector<std::shared_ptr<Motion::State>> Motions::TakeEndedMotionsFromList() {
  std::vector<std::shared_ptr<Motion::State>> ended;
  std::erase_if(motions_, [&](const std::shared_ptr<Motion::State>& motion) {
    if (motion->IsActive()) return false;
    motion->isInList = false;
    // This copy keeps the state alive, so that no captured object is destroyed while erase_if is
    // still changing the list.
    ended.push_back(motion);
    return true;
  });
  return ended;
}

Motion AddMotion(Object& owner, double seconds, std::unique_ptr<MotionTrack> track) {
  return World::Current().motions.Add(&owner, seconds, std::move(track));
}

struct Sequence::Steps : MotionTrack {
  struct Step {
    double time, seconds;
    std::function<void()> instantAction;  // of a step that lasts 0 seconds
    std::function<void(float)> showProgress;
    Curve curve;
    bool done = false;
  };

  std::vector<Step> list;
  double length = 0;

  void Begin() override {
    for (Step& step : list) step.done = false;
  }

  void OnRepeat() override {
    // Runs the steps that the last frame did not reach. With a length of 1 and frames at 0.9 and
    // 1.1, a step at 0.95 would otherwise be skipped.
    Apply(1);
    Begin();
  }

  void Apply(float progress) override {
    const double now = progress * length;
    for (Step& step : list) {
      const bool hasBegun = now >= step.time - kTolerance;
      if (step.done || !hasBegun) continue;
      // Set before the calls, so that a finished step does not run again if its callback completes
      // the motion. A step of 0 seconds is done as soon as it begins, which also avoids dividing
      // by 0 below.
      step.done = now >= step.time + step.seconds - kTolerance;
      if (step.instantAction) step.instantAction();
      if (step.showProgress) {
        const double stepProgress = step.done ? 1 : (now - step.time) / step.seconds;
        step.showProgress(step.curve(static_cast<float>(stepProgress)));
      }
    }
  }
};

Sequence::Sequence(Object& owner) : owner_(&owner), steps_(std::make_unique<Steps>()) {}
Sequence::~Sequence() = default;

Sequence& Sequence::At(double time, std::function<void()> call) {
  steps_->list.push_back({time, 0, std::move(call), {}, {}});
  steps_->length = std::max(steps_->length, time);
  return *this;
}

Sequence& Sequence::At(double time, double seconds, std::function<void(float)> apply, Curve curve) {
  steps_->list.push_back({time, seconds, {}, std::move(apply), std::move(curve)});
  steps_->length = std::max(steps_->length, time + seconds);
  return *this;
}

Motion Sequence::Play() {
  // The sort is stable, so steps with the same time run in the order in which they were added.
  std::ranges::stable_sort(steps_->list, {}, &Steps::Step::time);
  const double length = steps_->length;
  // Steps are timed by progress * length, so progress must be linear: QuadEaseOut would already be
  // at 0.75 after half the time. Afterwards steps_ is null, so a Sequence can be played only once.
  return AddMotion(*owner_, length, std::move(steps_)).Eased(Ease::Linear);
}

float PunchOffset(float progress, int vibrations, float elasticity) {
  if (progress <= 0 || progress >= 1) return 0;
  // The push is half a period of the sine wave, and each vibration adds another half. Elasticity reduces the
  // swings to the opposite side.
  const float wave = std::sin(progress * static_cast<float>(vibrations + 1) * std::numbers::pi_v<float>);
  // With 2 vibrations and elasticity 0.4, progress 0.5 gives a wave of -1 and an offset of -1 *
  // 0.4 * 0.5 = -0.2.
  return (wave < 0 ? wave * elasticity : wave) * (1 - progress);
}

}  // namespace Engine
