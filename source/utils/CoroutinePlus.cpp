#include "utils/CoroutinePlus.h"

#include "utils/CoroutineDirector.h"

namespace Zelbrook::Utils::inline ControlFlow {

using namespace Engine;

Routine Yielder::CallNextFrame(std::function<void()> action) {
  co_await NextFrame{};
  action();
}

namespace {

Routine WaitForNextFrame() {
  co_await NextFrame{};
}

// Returns the body of a coroutine. If it is an empty Routine, it is replaced by one that only waits for the
// next frame. If the function that makes the body fails, this reports the exception and returns nullopt.
std::optional<Routine> TryMakeBody(Yielder& bodyMaker) {
  try {
    Routine body = bodyMaker.Enumerator();
    if (!body) return WaitForNextFrame();
    return body;
  } catch (...) {
    ReportCaughtException("A coroutine could not be made");
    return std::nullopt;
  }
}

void StartAll(const std::vector<CoroutinePlus>& coroutines) {
  for (const CoroutinePlus& coroutine : coroutines) CoroutineDirector::StartCoroutine(coroutine);
}

}  // namespace

struct CoroutinePlus::State {
  explicit State(Yielder bodyMaker) : bodyMaker(std::move(bodyMaker)) {}

  Yielder bodyMaker;
  RoutineHandle coroutine;
  Stage stage = Stage::Created;
  double startTime = 0, endTime = 0;
  std::vector<CoroutinePlus> continuations;
  std::shared_ptr<WaitForContinue> finish;

  void End(Stage how) {
    stage = how;
    endTime = GameClock().now;
    if (finish) finish->Continue();
  }
};

CoroutinePlus::CoroutinePlus(Yielder coroutineBody)
    : state_(std::make_shared<State>(std::move(coroutineBody))) {}

bool CoroutinePlus::Running() const {
  return state_ && state_->stage == Stage::Running;
}
bool CoroutinePlus::WasStopped() const {
  return state_ && state_->stage == Stage::Stopped;
}
double CoroutinePlus::StartTime() const {
  return state_ ? state_->startTime : 0;
}
double CoroutinePlus::EndTime() const {
  return state_ ? state_->endTime : 0;
}
double CoroutinePlus::Runtime() const {
  return (Running() ? GameClock().now : EndTime()) - StartTime();
}

CoroutinePlus CoroutinePlus::Then(Yielder next) const {
  if (!state_ || state_->stage == Stage::Finished) return CoroutineDirector::StartCoroutine(std::move(next));
  return state_->continuations.emplace_back(std::move(next));
}

Routine CoroutinePlus::AwaitFinish(double timeout) const {
  return AwaitFinish(state_, timeout);
}

Routine CoroutinePlus::AwaitFinish(std::shared_ptr<State> state, double timeout) {
  if (!state || state->stage > Stage::Running) co_return;
  if (!state->finish) state->finish = std::make_shared<WaitForContinue>(timeout);
  co_await state->finish;
}

void CoroutinePlus::Stop() const {
  if (!Running()) return;
  const auto state = state_;  // a copy, because stopping the coroutine may destroy this object
  state->End(Stage::Stopped);
  state->coroutine.Stop();
}

Routine CoroutinePlus::Run() const {
  return Run(state_);
}

Routine CoroutinePlus::Run(std::shared_ptr<State> state) {
  state->stage = Stage::Running;
  state->startTime = GameClock().now;
  std::optional<Routine> body = TryMakeBody(state->bodyMaker);
  const bool succeeded = body && co_await std::move(*body);
  const bool hasBodyStoppedCoroutine = state->stage != Stage::Running;
  if (hasBodyStoppedCoroutine) co_return;
  state->End(succeeded ? Stage::Finished : Stage::Failed);
  if (succeeded) StartAll(std::exchange(state->continuations, {}));
}

void CoroutinePlus::SetCoroutine(RoutineHandle startedRoutine) const {
  state_->coroutine = std::move(startedRoutine);
  // The routine has already run until its first wait, but its handle is known only now. If Stop() was called
  // in the meantime, it had no handle to stop the routine, so the routine is stopped here.
  if (!Running()) state_->coroutine.Stop();
}

}  // namespace Zelbrook::Utils::inline ControlFlow
