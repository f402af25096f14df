#pragma once

#include "engine/base/Event.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Runs several coroutines at the same time, so that the caller can wait for all of them:
//
//   CoroutineGroup loads;
//   for (const auto& picture : pictures) loads.With(Load(picture));
//   loads.ProgressChanged().Subscribe(*this, &LoadingScreen::ShowProgress);
//   co_await loads.All(30).AwaitFinish();  // runs at most 30 of them at the same time
//
// A coroutine of the group counts as ended when it has finished, failed or been stopped.
class CoroutineGroup {
 public:
  CoroutineGroup();

  template <class... Members>
  CoroutineGroup& With(Members&&... members) {
    (Add(std::forward<Members>(members)), ...);
    return *this;
  }

  // Starts all coroutines of the group immediately. The returned coroutine ends when all of them have ended.
  CoroutinePlus All();
  // Like All(), but at most `maxConcurrent` coroutines of the group run at the same time.
  CoroutinePlus All(int maxConcurrent);
  // Starts all coroutines of the group immediately. The returned coroutine ends when the first of them has
  // ended. The others continue.
  CoroutinePlus First();

  // The fraction of the group's coroutines that have ended, from 0 to 1. The event is raised in every frame
  // while the coroutine that All() returned is running.
  float Progress() const;
  Engine::Event<float>& ProgressChanged();

 private:
  struct State;

  void Add(Yielder member);

  std::shared_ptr<State> state_;  // shared with the running coroutines, which can outlive this object
};

}  // namespace Zelbrook::Utils::inline ControlFlow
