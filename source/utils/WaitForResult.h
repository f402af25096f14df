#pragma once

#include <limits>

#include "engine/routines/Routine.h"
#include "engine/scene/World.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Lets routines wait until another part of the program calls Continue, or until the timeout, in game time,
// has passed:
//
//   auto answer = std::make_shared<WaitForResult<bool>>();
//   if (co_await answer) ...
//
// After a timeout, the result is T{}. If the caller has to recognise a timeout, it should use a type like
// std::optional.
template <class T>
class WaitForResult : public Engine::Waitable {
 public:
  using ResultType = T;

  // The timeout is in seconds from now. 0 means no limit.
  explicit WaitForResult(double timeout = 0) {
    if (timeout > 0) timeoutTime_ = Engine::GameClock().now + timeout;
  }

  void Continue(T result) {
    result_ = std::move(result);
    filled_ = true;
  }
  const T& Result() const { return result_; }

  bool Waiting() const override { return !filled_ && Engine::GameClock().IsInFuture(timeoutTime_); }

 private:
  double timeoutTime_ = std::numeric_limits<double>::infinity();
  T result_{};
  bool filled_ = false;
};

// Lets routines wait until Continue() is called. Then co_await returns true. If the timeout ends first, it
// returns false.
class WaitForContinue : public WaitForResult<bool> {
 public:
  using WaitForResult::Continue;
  using WaitForResult::WaitForResult;
  void Continue() { Continue(true); }
};

}  // namespace Zelbrook::Utils::inline ControlFlow
