#pragma once

#include "engine/routines/Routine.h"
#include "utils/WaitForResult.h"

namespace Zelbrook::Utils::inline ControlFlow {

template <class T>
concept Awaitable = !std::invocable<T> && requires(Engine::Routine::promise_type promise, T wait) {
  promise.await_transform(std::move(wait));
};

// What a coroutine does. Made from a routine, from a function that gives one when the time comes, from
// anything that a routine can wait for, or from an action, which is called one frame after the start.
class Yielder {
 public:
  Yielder(Engine::Routine body) : body_(std::move(body)) {}
  template <std::invocable Function>
  Yielder(Function function) {
    if constexpr (std::is_void_v<std::invoke_result_t<Function>>) {
      body_ = CallNextFrame(std::move(function));
    } else {
      factory_ = std::move(function);
    }
  }
  template <Awaitable T>
  Yielder(T wait) : body_(WaitFor(std::move(wait))) {}

  Engine::Routine Enumerator() { return factory_ ? factory_() : std::move(body_); }

 private:
  static Engine::Routine CallNextFrame(std::function<void()> action);
  template <class T>
  static Engine::Routine WaitFor(T wait) {
    co_await std::move(wait);
  }

  Engine::Routine body_;
  std::function<Engine::Routine()> factory_;
};

// The handle of a coroutine, made by the CoroutineDirector. Copies stand for the same coroutine, dropping
// them all changes nothing about it, and an empty handle is simply not running.
class CoroutinePlus {
 public:
  CoroutinePlus() = default;
  explicit CoroutinePlus(Yielder yielder);

  bool Running() const;
  bool WasStopped() const;
  // Seconds of game time; 0 before the start and the end.
  double StartTime() const;
  double EndTime() const;
  double Runtime() const;

  // Goes on with this when the coroutine has finished, or now if it has. Never after Stop or a failure.
  CoroutinePlus Then(Yielder next) const;

  // To be awaited: ends when the coroutine has, however it ended. All who await one coroutine share the
  // time-out of the first; 0 is none.
  Engine::Routine AwaitFinish(double timeout = 0) const;

  // No further step for the coroutine and all that it awaits.
  void Stop() const;

  // The routine that does all this about the body. To run a coroutine elsewhere than on the director, start
  // this and give what was started to SetCoroutine.
  Engine::Routine Run() const;
  void SetCoroutine(Engine::RoutineHandle coroutine) const;

 private:
  enum class Stage { Created, Running, Finished, Stopped, Failed };
  struct State;

  static Engine::Routine Run(std::shared_ptr<State> state);
  static Engine::Routine AwaitFinish(std::shared_ptr<State> state, double timeout);

  std::shared_ptr<State> state_;
};

// A coroutine that waits for a result and hands it on.
template <class T>
class PipeableCoroutine : public CoroutinePlus {
 public:
  explicit PipeableCoroutine(std::shared_ptr<WaitForResult<T>> wait)
      : CoroutinePlus(Yielder(wait)), wait_(std::move(wait)) {}

  T Result() const { return wait_->Result(); }

  using CoroutinePlus::Then;
  CoroutinePlus Then(std::function<void(T)> next) const {
    return CoroutinePlus::Then([wait = wait_, next = std::move(next)] {
      if (wait) next(wait->Result());
    });
  }

 private:
  std::shared_ptr<WaitForResult<T>> wait_;
};

}  // namespace Zelbrook::Utils::inline ControlFlow
