#pragma once

#include "utils/CoroutinePlus.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Runs coroutines that no component owns: they go on while scenes come and go, so they hold other objects
// only as Refs.
//
//   auto fade = CoroutineDirector::StartCoroutine(FadeOut(lamp)).Then([=] { door->Open(); });
//   CoroutineDirector::StartCoroutine(Seconds{2}).Then(...);
class CoroutineDirector {
 public:
  // Takes the first step at once.
  static CoroutinePlus StartCoroutine(Yielder yielder);
  // To be started later, once.
  static CoroutinePlus CreateCoroutine(Yielder yielder) { return CoroutinePlus(std::move(yielder)); }
  static void StartCoroutine(const CoroutinePlus& created);

  // Its Then gets the result.
  template <class Waiter>
    requires requires { typename Waiter::ResultType; }
  static PipeableCoroutine<typename Waiter::ResultType> StartCoroutine(std::shared_ptr<Waiter> waiter) {
    PipeableCoroutine<typename Waiter::ResultType> coroutine(std::move(waiter));
    StartCoroutine(static_cast<const CoroutinePlus&>(coroutine));
    return coroutine;
  }
};

}  // namespace Zelbrook::Utils::inline ControlFlow
