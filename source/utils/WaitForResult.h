#pragma once

#include <limits>

#include "engine/routines/Routine.h"
#include "engine/scene/World.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Lets routines wait until somebody calls Continue, or until a time-out in game time has passed:
//
//   auto answer = std::make_shared<WaitForResult<bool>>();
//   if (co_await answer) ...
//
// A time-out leaves the default result; who must tell the two apart waits for a type whose default is no
// answer.
template <class T>
class WaitForResult : public Engine::Waitable {
 public:
  using ResultType = T;

  // Seconds from now; 0 or less waits as long as it takes.
  explicit WaitForResult(double timeout = 0) {
    if (timeout > 0) timeoutTime_ = Engine::GameClock().now + timeout;
  }

  void Continue(T result) {
    result_ = std::move(result);
    filled_ = true;
  }
  const T& Result() const { return result_; }

  bool Waiting() const override { return !filled_ && Engine::GameClock().IsBefore(timeoutTime_); }

 private:
  double timeoutTime_ = std::numeric_limits<double>::infinity();
  T result_{};
  bool filled_ = false;
};

// The same where only the end counts; its result is true unless it timed out.
class WaitForContinue : public WaitForResult<bool> {
 public:
  using WaitForResult::Continue;
  using WaitForResult::WaitForResult;
  void Continue() { Continue(true); }
};

}  // namespace Zelbrook::Utils::inline ControlFlow
