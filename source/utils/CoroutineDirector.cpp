/*
 * Starts coroutines in the current world and stores the handle of each in its CoroutinePlus.
 */
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Utils::inline ControlFlow {

CoroutinePlus CoroutineDirector::StartCoroutine(Yielder coroutineBody) {
  const CoroutinePlus coroutine(std::move(coroutineBody));
  StartCoroutine(coroutine);
  // The body has already run up to its first wait before the caller can add Then.
  return coroutine;
}

void CoroutineDirector::StartCoroutine(const CoroutinePlus& createdCoroutine) {
  createdCoroutine.SetCoroutine(Engine::World::Current().routines.Start(createdCoroutine.Run()));
}

}  // namespace Zelbrook::Utils::inline ControlFlow
