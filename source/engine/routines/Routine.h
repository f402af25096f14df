#pragma once

#include <concepts>
#include <coroutine>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>

#include "engine/base/Object.h"

namespace Engine {

class RoutineRun;

// Something that a routine can wait for. Waiting() is called when the wait begins, and then once per frame.
class Waitable {
 public:
  virtual ~Waitable() = default;
  virtual bool Waiting() const = 0;
};

// The following types can be used after co_await:
struct NextFrame {};  // continues in the next frame
struct Seconds {
  double seconds;
};  // waits for some game time; 0 continues without waiting for the next frame
struct RealSeconds {
  double seconds;
};  // waits for some real time
template <std::predicate Condition>
struct Until {  // waits until the condition is true, which is checked once per frame
  explicit Until(Condition condition) : condition(std::move(condition)) {}
  Condition condition;
};
// Besides the types above, co_await accepts:
//  - a Motion or a RoutineHandle: waits until it has ended
//  - a shared pointer to a Waitable: waits until Waiting() returns false. If the class has a method Result,
//    co_await returns its result
//  - a Routine: runs this routine, and continues when it has ended

// A coroutine that runs over many frames:
//
//   Routine Blink(Ref<Image> lamp) {
//     for (int i = 0; i < 3; ++i) {
//       lamp->SetColor(white);
//       co_await Seconds{0.2};
//       lamp->SetColor(grey);
//       co_await NextFrame{};
//     }
//   }
//
// Pass all data as parameters by value. If the coroutine is a lambda, its captures are invalid as soon as the
// lambda object is destroyed. An exception ends only the routine that throws it. The exception is reported,
// and a routine that waits for this one continues.
class [[nodiscard]] Routine {
 public:
  struct promise_type;
  using Coroutine = std::coroutine_handle<promise_type>;

  Routine() = default;
  explicit Routine(Coroutine coroutine) : coroutine_(coroutine) {}
  Routine(Routine&& other) noexcept : coroutine_(std::exchange(other.coroutine_, nullptr)) {}
  Routine& operator=(Routine other) noexcept {
    std::swap(coroutine_, other.coroutine_);
    return *this;
  }
  ~Routine() {
    if (coroutine_) coroutine_.destroy();
  }

  explicit operator bool() const { return static_cast<bool>(coroutine_); }
  Coroutine GetCoroutine() const { return coroutine_; }

 private:
  Coroutine coroutine_;
};

// Tells whether a started routine is still running, and can stop it.
class RoutineHandle {
 public:
  RoutineHandle() = default;
  explicit RoutineHandle(std::shared_ptr<RoutineRun> run) : run_(std::move(run)) {}

  bool IsRunning() const;
  // Stops the routine and all routines nested in it. A routine can also stop itself.
  void Stop() const;

 private:
  std::shared_ptr<RoutineRun> run_;
};

// A started routine with the routines that it is waiting for with co_await. They form a call stack, of which
// the innermost one is continued.
class RoutineRun {
 public:
  enum class Wait : char { NextFrame, GameTime, RealTime, Condition, RoutineHasEnded };
  using Poll = bool (*)(void* awaiter);

  // Called when a coroutine is suspended. Stores what it is waiting for.
  void WaitFor(std::coroutine_handle<> innermostCoroutine, Wait wait, double seconds = 0,
               Poll isDone = nullptr, void* awaiter = nullptr);

  bool IsStopped() const { return isStopped_; }

 private:
  friend class Routines;
  friend class RoutineHandle;

  class Routines* routines_ = nullptr;
  size_t scheduleIndex_ = 0;
  std::optional<Ref<Object>> owner_;
  Routine routine_;
  std::coroutine_handle<> innermostCoroutine_;
  Poll isDone_ = nullptr;
  void* awaiter_ = nullptr;
  bool isStopped_ = false, hasEnded_ = false, isStepping_ = false;
};

// Implementation of co_await

namespace Routines_ {

// Matches the class Motion, which is recognised by its function IsActive. So this header doesn't have to
// include Motion.h.
template <class T>
concept Animation = requires(const T& animation) {
  { animation.IsActive() } -> std::same_as<bool>;
};

// Suspends the routine until `isDone` returns true. It is called once per frame.
template <class Test>
struct PollAwaiter {
  PollAwaiter(Test isDone, RoutineRun* run) : isDone(std::move(isDone)), run(run) {}

  Test isDone;
  RoutineRun* run;

  bool await_ready() { return isDone(); }
  void await_suspend(std::coroutine_handle<> frame) {
    run->WaitFor(
        frame, RoutineRun::Wait::Condition, 0,
        [](void* self) { return static_cast<bool>(static_cast<PollAwaiter*>(self)->isDone()); }, this);
  }
  void await_resume() {}
};

template <class Awaited, class Test>
struct ResultAwaiter : PollAwaiter<Test> {
  ResultAwaiter(std::shared_ptr<Awaited> awaited, Test isDone, RoutineRun* run)
      : PollAwaiter<Test>(std::move(isDone), run), awaited(std::move(awaited)) {}

  std::shared_ptr<Awaited> awaited;

  auto await_resume() { return awaited->Result(); }
};

struct TimeAwaiter {
  RoutineRun* run;
  RoutineRun::Wait wait;
  double seconds;

  bool await_ready() const { return wait != RoutineRun::Wait::NextFrame && !(seconds > 0); }
  void await_suspend(std::coroutine_handle<> frame) { run->WaitFor(frame, wait, seconds); }
  void await_resume() {}
};

struct NestedAwaiter {
  NestedAwaiter(Routine nested, RoutineRun* run) : nested(std::move(nested)), run(run) {}

  Routine nested;
  RoutineRun* run;

  bool await_ready() const { return !nested; }
  std::coroutine_handle<> await_suspend(Routine::Coroutine callingCoroutine);
  // Returns whether the nested routine has ended without an exception.
  bool await_resume() const;
};

}  // namespace Routines_

struct Routine::promise_type {
  RoutineRun* run = nullptr;
  std::coroutine_handle<> callingCoroutine;
  bool hasFailed = false;

  struct FinalAwaiter;

  Routine get_return_object() { return Routine(Coroutine::from_promise(*this)); }
  std::suspend_always initial_suspend() noexcept { return {}; }
  FinalAwaiter final_suspend() noexcept { return {}; }
  void return_void() {}
  void unhandled_exception();

  template <class Condition>
  auto Poll(Condition condition) {
    return Routines_::PollAwaiter{std::move(condition), run};  // NOLINT(clang-analyzer-core.CallAndMessage)
  }

  auto await_transform(NextFrame) { return Routines_::TimeAwaiter{run, RoutineRun::Wait::NextFrame, 0}; }
  auto await_transform(Seconds wait) {
    return Routines_::TimeAwaiter{run, RoutineRun::Wait::GameTime, wait.seconds};
  }
  auto await_transform(RealSeconds wait) {
    return Routines_::TimeAwaiter{run, RoutineRun::Wait::RealTime, wait.seconds};
  }
  template <class Condition>
  auto await_transform(Until<Condition> until) {
    return Poll(std::move(until.condition));
  }
  template <Routines_::Animation Motion>
  auto await_transform(Motion motion) {
    return Poll([motion] { return !motion.IsActive(); });
  }
  template <std::derived_from<Waitable> T>
  auto await_transform(std::shared_ptr<T> waitable) {
    const auto isDone = [waitable] { return !waitable || !waitable->Waiting(); };
    if constexpr (requires { waitable->Result(); }) {
      if (!waitable) throw std::logic_error("A routine can't wait for a null pointer");
      return Routines_::ResultAwaiter{std::move(waitable), isDone, run};
    } else {
      return Poll(isDone);
    }
  }
  auto await_transform(RoutineHandle other) {
    return Poll([other] { return !other.IsRunning(); });
  }
  auto await_transform(Routine nested) {
    return Routines_::NestedAwaiter{std::move(nested), run};  // NOLINT(clang-analyzer-core.CallAndMessage)
  }

  struct FinalAwaiter {
    bool await_ready() noexcept { return false; }
    std::coroutine_handle<> await_suspend(Coroutine endedCoroutine) noexcept;
    void await_resume() noexcept {}
  };
};

inline std::coroutine_handle<> Routines_::NestedAwaiter::await_suspend(Routine::Coroutine callingCoroutine) {
  nested.GetCoroutine().promise().run = run;
  nested.GetCoroutine().promise().callingCoroutine = callingCoroutine;
  return nested.GetCoroutine();
}

inline bool Routines_::NestedAwaiter::await_resume() const {
  return !nested || !nested.GetCoroutine().promise().hasFailed;
}

}  // namespace Engine
