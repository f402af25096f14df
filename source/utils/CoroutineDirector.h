#pragma once

#include "utils/CoroutinePlus.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Runs coroutines that don't belong to a component. They continue when a scene is unloaded, so they must
// refer to other objects with Ref instead of plain pointers.
//
//   auto fade = CoroutineDirector::StartCoroutine(FadeOut(lamp)).Then([=] { door->Open(); });
//   CoroutineDirector::StartCoroutine(Seconds{2}).Then(...);
class CoroutineDirector {
 public:
  // Starts a coroutine. It runs immediately until it has to wait.
  static CoroutinePlus StartCoroutine(Yielder coroutineBody);
  // Creates a coroutine that can be started later with StartCoroutine, but only once.
  static CoroutinePlus CreateCoroutine(Yielder coroutineBody) {
    return CoroutinePlus(std::move(coroutineBody));
  }
  static void StartCoroutine(const CoroutinePlus& createdCoroutine);

  // Starts a coroutine that waits for a result. Its method Then passes this result to a function:
  //
  //   CoroutineDirector::StartCoroutine(answer).Then([](bool isYes) { ... });
  template <class Waiter>
    requires requires { typename Waiter::ResultType; }
  static PipeableCoroutine<typename Waiter::ResultType> StartCoroutine(std::shared_ptr<Waiter> waiter) {
    PipeableCoroutine<typename Waiter::ResultType> coroutine(std::move(waiter));
    StartCoroutine(static_cast<const CoroutinePlus&>(coroutine));
    return coroutine;
  }
};

}  // namespace Zelbrook::Utils::inline ControlFlow
