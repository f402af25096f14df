#pragma once

#include "engine/base/Event.h"
#include "utils/CoroutineDirector.h"

namespace Zelbrook::Utils::inline ControlFlow {

// Several coroutines run as one, awaited once:
//
//   CoroutineGroup loads;
//   for (const auto& picture : pictures) loads.With(Load(picture));
//   loads.ProgressChanged().Subscribe(*this, &LoadingScreen::ShowProgress);
//   co_await loads.All(30).AwaitFinish();
//
// A member counts as ended when it has finished, failed or been stopped.
class CoroutineGroup {
 public:
  CoroutineGroup();

  template <class... Members>
  CoroutineGroup& With(Members&&... members) {
    (Add(std::forward<Members>(members)), ...);
    return *this;
  }

  // Starts all members now, in order; ends when all have ended.
  CoroutinePlus All();
  // The same with at most so many running at a time.
  CoroutinePlus All(int maxConcurrent);
  // Starts all members now; ends when one of them has. The others go on.
  CoroutinePlus First();

  // The share of members that have ended, 0 to 1, told every frame while All is under way.
  float Progress() const;
  Engine::Event<float>& ProgressChanged();

 private:
  struct State;

  void Add(Yielder member);

  std::shared_ptr<State> state_;  // the running group needs it longer than its maker may
};

}  // namespace Zelbrook::Utils::inline ControlFlow
