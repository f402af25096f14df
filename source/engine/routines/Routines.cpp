#include "engine/routines/Routines.h"

#include "engine/base/MustHold.h"
#include "engine/base/Report.h"

namespace Engine {
namespace {

// In seconds. The sum of the frame times has tiny rounding errors, but a wait of 0.8 s must end after eight
// frames of 0.1 s.
constexpr double kTolerance = 1e-6;

}  // namespace

void Routine::promise_type::unhandled_exception() {
  failed = true;
  ReportCaughtException("A routine failed");
}

std::coroutine_handle<> Routine::promise_type::FinalAwaiter::await_suspend(Frame ended) noexcept {
  const auto& promise = ended.promise();
  if (promise.caller && !promise.run->IsStopped()) return promise.caller;
  if (!promise.caller) promise.run->WaitFor({}, RoutineRun::Wait::Over);
  return std::noop_coroutine();
}

void RoutineRun::WaitFor(std::coroutine_handle<> innermost, Wait wait, double seconds, Poll isOver,
                         void* awaiter) {
  innermost_ = innermost;
  isOver_ = isOver;
  awaiter_ = awaiter;
  if (stopped_) return;
  over_ = wait == Wait::Over;
  auto& slot = host_->slots_[slot_];
  slot.wait = wait;
  slot.due = (wait == Wait::RealTime ? host_->clock_.realNow : host_->clock_.now) + seconds - kTolerance;
}

bool RoutineHandle::IsRunning() const {
  return run_ && !run_->over_;
}

void RoutineHandle::Stop() const {
  if (IsRunning()) run_->host_->Stop(*run_);
}

Routines::~Routines() {
  while (!slots_.empty()) {
    const auto run = slots_.back().run;
    run->stopped_ = run->over_ = true;
    slots_.pop_back();
    run->routine_ = {};
  }
}

RoutineHandle Routines::Start(Routine routine, Object* owner) {
  if (!routine) return {};
  auto run = std::make_shared<RoutineRun>();
  run->host_ = this;
  if (owner) run->owner_ = owner;
  run->slot_ = slots_.size();
  run->innermost_ = routine.GetFrame();
  routine.GetFrame().promise().run = run.get();
  run->routine_ = std::move(routine);
  slots_.push_back({0, run, RoutineRun::Wait::NextFrame});
  Resume(*run);
  return RoutineHandle(std::move(run));
}

void Routines::Step() {
  const size_t count = slots_.size();  // routines that are started from now on continue in the next frame
  ++stepping_;
  for (size_t i = 0; i < count; ++i) {
    const Slot& slot = slots_[i];
    switch (slot.wait) {
      case RoutineRun::Wait::GameTime:
        if (clock_.now < slot.due) continue;
        break;
      case RoutineRun::Wait::RealTime:
        if (clock_.realNow < slot.due) continue;
        break;
      case RoutineRun::Wait::Over:
        continue;
      case RoutineRun::Wait::Condition:
      case RoutineRun::Wait::NextFrame:
        break;
    }
    if (HasLostItsOwner(*slot.run))
      Stop(*slot.run);
    else
      Resume(*slot.run);
  }
  --stepping_;
  if (anyEnded_ && stepping_ == 0) DropEnded();
}

// Continues a routine. If it is stopped meanwhile, its slot stays in the list until Step has finished.
void Routines::Resume(RoutineRun& run) {
  if (!MustHold(!run.stepping_)) return;
  run.stepping_ = true;
  if (IsConditionMet(run)) run.innermost_.resume();
  run.stepping_ = false;
  if (run.over_) {
    anyEnded_ = true;
    run.routine_ = {};
  }
}

bool Routines::HasLostItsOwner(const RoutineRun& run) {
  return run.owner_ && !*run.owner_;
}

bool Routines::IsConditionMet(RoutineRun& run) {
  if (!run.isOver_) return true;
  try {
    return run.isOver_(run.awaiter_) && !run.over_;
  } catch (...) {
    ReportCaughtException("The condition of a waiting routine failed");
    return !run.over_;
  }
}

void Routines::Stop(RoutineRun& run) {
  run.stopped_ = run.over_ = true;
  slots_[run.slot_].wait = RoutineRun::Wait::Over;
  anyEnded_ = true;
  // A routine that stops itself is still being executed, so Resume deletes it afterwards.
  if (!run.stepping_) run.routine_ = {};
}

void Routines::StopOwnedBy(const Object& owner) {
  for (size_t i = 0; i < slots_.size(); ++i) {
    const auto run = slots_[i].run;
    // If the owner is already being destroyed, the Ref to it is null.
    if (!run->over_ && (HasLostItsOwner(*run) || run->owner_ == &owner)) Stop(*run);
  }
}

void Routines::DropEnded() {
  anyEnded_ = false;
  std::erase_if(slots_, [](const Slot& slot) { return slot.wait == RoutineRun::Wait::Over; });
  for (size_t i = 0; i < slots_.size(); ++i) slots_[i].run->slot_ = i;
}

}  // namespace Engine
