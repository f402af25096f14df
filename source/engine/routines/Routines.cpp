/*
 * Runs many coroutines side by side by resuming those whose wait is over. Start runs a routine up
 * to its first wait, WaitFor records in its schedule entry when it can go on, and Step resumes the
 * due entries. An entry points to its run, and the run knows the entry by index, so indices must
 * be renewed when entries move. Ended routines are only marked until the outermost Step removes
 * their entries.
 */
#include "engine/routines/Routines.h"

#include "engine/base/MustHold.h"
#include "engine/base/Report.h"

namespace Engine {
namespace {

// In seconds. The sum of the frame times has tiny rounding errors, but a wait of 0.8 s must end after eight
// frames of 0.1 s.
constexpr double kTimeTolerance = 1e-6;

}  // namespace

// Doesn't rethrow, so a failed coroutine goes on to its final suspension like one that ends
// normally.
void Routine::promise_type::unhandled_exception() {
  hasFailed = true;
  ReportCaughtException("A routine failed");
}

std::coroutine_handle<> Routine::promise_type::FinalAwaiter::await_suspend(
    Coroutine endedCoroutine) noexcept {
  const auto& promise = endedCoroutine.promise();
  // A nested coroutine hands control straight to its caller, unless the run was stopped. Then
  // control returns to Resume, which deletes the routine.
  if (promise.callingCoroutine && !promise.run->IsStopped()) return promise.callingCoroutine;
  if (!promise.callingCoroutine) promise.run->WaitFor({}, RoutineRun::Wait::RoutineHasEnded);
  return std::noop_coroutine();
}

void RoutineRun::WaitFor(std::coroutine_handle<> innermostCoroutine, Wait wait, double seconds, Poll isDone,
                         void* awaiter) {
  innermostCoroutine_ = innermostCoroutine;
  isDone_ = isDone;
  awaiter_ = awaiter;
  // The entry of a stopped run must stay marked as ended, or a routine that stops itself and then
  // waits would be scheduled again.
  if (isStopped_) return;
  hasEnded_ = wait == Wait::RoutineHasEnded;
  auto& entry = routines_->schedule_[scheduleIndex_];
  entry.wait = wait;
  entry.due =
      (wait == Wait::RealTime ? routines_->clock_.realNow : routines_->clock_.now) + seconds - kTimeTolerance;
}

bool RoutineHandle::IsRunning() const {
  return run_ && !run_->hasEnded_;
}

void RoutineHandle::Stop() const {
  if (IsRunning()) run_->routines_->Stop(*run_);
}

Routines::~Routines() {
  while (!schedule_.empty()) {
    // The copied pointer keeps the run alive after pop_back. Destroying the routine runs
    // destructors, which can start further routines; the loop ends those, too.
    const auto run = schedule_.back().run;
    run->isStopped_ = run->hasEnded_ = true;
    schedule_.pop_back();
    run->routine_ = {};
  }
}

RoutineHandle Routines::Start(Routine routine, Object* owner) {
  if (!routine) return {};
  auto run = std::make_shared<RoutineRun>();
  run->routines_ = this;
  if (owner) run->owner_ = owner;
  run->scheduleIndex_ = schedule_.size();
  run->innermostCoroutine_ = routine.GetCoroutine();
  routine.GetCoroutine().promise().run = run.get();
  run->routine_ = std::move(routine);
  // The entry must exist before Resume, because WaitFor writes to it during this first run.
  schedule_.push_back({.run = run});
  Resume(*run);
  return RoutineHandle(std::move(run));
}

bool Routines::IsDue(const ScheduleEntry& entry) const {
  using enum RoutineRun::Wait;
  if (entry.wait == GameTime) return clock_.now >= entry.due;
  if (entry.wait == RealTime) return clock_.realNow >= entry.due;
  return entry.wait != RoutineHasEnded;
}

void Routines::Step() {
  // Routines started during the loop have already run in Start. With 3 entries, a fourth one added
  // now is left for the next Step.
  const size_t countBeforeNewRoutines = schedule_.size();
  ++stepDepth_;
  for (size_t i = 0; i < countBeforeNewRoutines; ++i) {
    const ScheduleEntry& entry = schedule_[i];
    if (!IsDue(entry)) continue;
    if (IsOwnerDestroyed(*entry.run))
      Stop(*entry.run);
    else
      Resume(*entry.run);
  }
  --stepDepth_;
  const bool isOutermostStep = stepDepth_ == 0;
  // Removal in a nested Step would shift entries that the outer loop still has to visit.
  if (hasEndedRoutines_ && isOutermostStep) RemoveEnded();
}

// Continues a routine. If it is stopped meanwhile, its entry stays in the list until Step has finished.
void Routines::Resume(RoutineRun& run) {
  if (!MustHold(!run.isStepping_)) return;
  run.isStepping_ = true;
  if (IsConditionMet(run)) run.innermostCoroutine_.resume();
  run.isStepping_ = false;
  if (run.hasEnded_) {
    hasEndedRoutines_ = true;
    run.routine_ = {};
  }
}

bool Routines::IsOwnerDestroyed(const RoutineRun& run) {
  return run.owner_ && !*run.owner_;
}

bool Routines::IsConditionMet(RoutineRun& waitingCoroutine) {
  if (!waitingCoroutine.isDone_) return true;
  try {
    // The condition can stop the routine itself, so hasEnded_ is read after the call.
    return waitingCoroutine.isDone_(waitingCoroutine.awaiter_) && !waitingCoroutine.hasEnded_;
  } catch (...) {
    ReportCaughtException("The condition of a waiting routine failed");
    return !waitingCoroutine.hasEnded_;
  }
}

void Routines::Stop(RoutineRun& run) {
  run.isStopped_ = run.hasEnded_ = true;
  schedule_[run.scheduleIndex_].wait = RoutineRun::Wait::RoutineHasEnded;
  hasEndedRoutines_ = true;
  // A routine that stops itself is still being executed, so Resume deletes it afterwards.
  if (!run.isStepping_) run.routine_ = {};
}

void Routines::StopOwnedBy(const Object& owner) {
  for (size_t i = 0; i < schedule_.size(); ++i) {
    // Stop can run destructors that start routines and reallocate schedule_, so the pointer is
    // copied.
    const auto run = schedule_[i].run;
    // If the owner is already being destroyed, the Ref to it is null.
    if (!run->hasEnded_ && (IsOwnerDestroyed(*run) || run->owner_ == &owner)) Stop(*run);
  }
}

void Routines::RemoveEnded() {
  hasEndedRoutines_ = false;
  std::erase_if(schedule_,
                [](const ScheduleEntry& entry) { return entry.wait == RoutineRun::Wait::RoutineHasEnded; });
  // If the second of three entries was removed, the third run's index changes from 2 to 1.
  for (size_t i = 0; i < schedule_.size(); ++i) schedule_[i].run->scheduleIndex_ = i;
}

}  // namespace Engine
