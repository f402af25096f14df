#pragma once

#include "engine/routines/Routine.h"
#include "utils/WaitForResult.h"

namespace Zelbrook::Utils::inline ControlFlow {

template <class T>
concept Awaitable = !std::invocable<T> && requires(Engine::Routine::promise_type promise, T wait) {
  promise.await_transform(std::move(wait));
};

// The work that a CoroutinePlus does. It can be created from a Routine, from a function that returns a
// Routine, from anything that a Routine can wait for, or from a simple function, which is called one frame
// after the start.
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

// A handle to a coroutine. CoroutineDirector returns it when it starts or creates the coroutine. Copies refer
// to the same coroutine. The coroutine continues to run even if all its handles are destroyed. An empty
// handle counts as not running.
class CoroutinePlus {
 public:
  CoroutinePlus() = default;
  explicit CoroutinePlus(Yielder coroutineBody);

  bool Running() const;
  bool WasStopped() const;
  // The times of the start and the end in seconds of game time. They are 0 until the coroutine has started or
  // ended.
  double StartTime() const;
  double EndTime() const;
  double Runtime() const;

  // Starts `next` when this coroutine has finished, or immediately if it already has. If this coroutine fails
  // or is stopped, `next` is not started.
  CoroutinePlus Then(Yielder next) const;

  // Returns a routine for co_await, which ends when this coroutine has finished, failed or been stopped. A
  // timeout of 0 means no limit. If several callers wait for the same coroutine, the timeout of the first one
  // applies to all.
  Engine::Routine AwaitFinish(double timeout = 0) const;

  // Stops the coroutine, including the routines that it is waiting for.
  void Stop() const;

  // These two functions are only needed to start the coroutine without the CoroutineDirector:
  //
  //   coroutine.SetCoroutine(World::Current().routines.Start(coroutine.Run()));
  Engine::Routine Run() const;
  void SetCoroutine(Engine::RoutineHandle startedRoutine) const;

 private:
  enum class Stage { Created, Running, Finished, Stopped, Failed };
  struct State;

  static Engine::Routine Run(std::shared_ptr<State> state);
  static Engine::Routine AwaitFinish(std::shared_ptr<State> state, double timeout);

  std::shared_ptr<State> state_;
};

// A coroutine that waits for a result. Then(next) calls the function `next` with this result.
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
