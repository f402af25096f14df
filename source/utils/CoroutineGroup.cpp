#include "utils/CoroutineGroup.h"

namespace Zelbrook::Utils::inline ControlFlow {

using namespace Engine;

struct CoroutineGroup::State {
  std::vector<Yielder> members;
  std::vector<CoroutinePlus> handles;  // of the members that have been started
  // The number of members when the group was started; members that are added later are ignored.
  size_t total = 0;
  float progress = 0;
  Event<float> progressChanged;

  void StartNext(int count) {
    for (; count > 0 && handles.size() < total; --count) {
      handles.push_back(CoroutineDirector::StartCoroutine(std::move(members[handles.size()])));
    }
  }
  void StartAll() {
    total = members.size();
    StartNext(static_cast<int>(total));
  }
  int CountEnded() const {
    return static_cast<int>(
        std::ranges::count_if(handles, [](const auto& handle) { return !handle.Running(); }));
  }

  // Updates the progress and returns whether all coroutines of the group have ended.
  bool ReportProgress(int ended) {
    progress = total == 0 ? 1 : static_cast<float>(ended) / static_cast<float>(total);
    progressChanged.Raise(progress);
    return ended >= static_cast<int>(total);
  }

  static Routine AwaitAll(std::shared_ptr<State> group) {
    while (!group->ReportProgress(group->CountEnded())) co_await NextFrame{};
  }
  // Starts the coroutines one after another, so that at most `maxConcurrent` are running. If a coroutine ends
  // immediately when it is started, its place is still taken until the next frame.
  static Routine RunAll(std::shared_ptr<State> group, int maxConcurrent) {
    int ended = 0;
    while (true) {
      group->StartNext(maxConcurrent - (static_cast<int>(group->handles.size()) - ended));
      if (group->ReportProgress(ended)) break;
      co_await NextFrame{};
      ended = group->CountEnded();
    }
  }
  static Routine AwaitFirst(std::shared_ptr<State> group) {
    while (!group->handles.empty() && group->CountEnded() == 0) co_await NextFrame{};
  }
};

CoroutineGroup::CoroutineGroup() : state_(std::make_shared<State>()) {}

void CoroutineGroup::Add(Yielder member) {
  state_->members.push_back(std::move(member));
}

CoroutinePlus CoroutineGroup::All() {
  state_->StartAll();
  return CoroutineDirector::StartCoroutine(State::AwaitAll(state_));
}

CoroutinePlus CoroutineGroup::All(int maxConcurrent) {
  state_->total = state_->members.size();
  return CoroutineDirector::StartCoroutine(State::RunAll(state_, maxConcurrent));
}

CoroutinePlus CoroutineGroup::First() {
  state_->StartAll();
  return CoroutineDirector::StartCoroutine(State::AwaitFirst(state_));
}

float CoroutineGroup::Progress() const {
  return state_->progress;
}
Event<float>& CoroutineGroup::ProgressChanged() {
  return state_->progressChanged;
}

}  // namespace Zelbrook::Utils::inline ControlFlow
