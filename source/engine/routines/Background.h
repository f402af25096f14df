#pragma once

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/routines/Pending.h"
#include "engine/scene/System.h"

namespace Engine {

// Work that would hold up a frame, done by a few threads beside it. The result comes back on the main thread:
//
//   const Level level = co_await Background::Run([file] { return ReadLevel(file); });
//   Background::Run([file] { return ReadLevel(file); })->Then(*this, [this](const Level& level) { ... });
//
// A job works on copies of what it needs: no scene objects and no Refs. If it throws, that is reported and
// its result is an empty one. Jobs that have not begun when the game ends are dropped.
class Background : public System {
 public:
  template <class Job>
  static std::shared_ptr<Pending<std::invoke_result_t<Job>>> Run(Job job);

  Background() = default;
  ~Background() override { Stop(); }
  // Waits for the jobs that have begun.
  void Stop() final;
  // Whether a result is still to come.
  bool IsBusy() const { return undelivered_ > 0; }

 private:
  struct Task {
    virtual ~Task() = default;
    virtual void Work() = 0;
    virtual void Deliver() = 0;
  };
  template <class Job>
  struct TaskFor;

  static void Add(std::shared_ptr<Task> task);
  void WorkOnTasks();

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<std::shared_ptr<Task>> tasks_;
  std::vector<std::thread> threads_;
  bool stopped_ = false;
  int undelivered_ = 0;  // main thread only
};

// Implementation

template <class Job>
struct Background::TaskFor : Task {
  using Result = std::invoke_result_t<Job>;

  explicit TaskFor(Job job) : job(std::move(job)) {}

  void Work() override {
    try {
      result = job();
    } catch (...) {
      ReportCaughtException("A job in the background failed");
    }
  }
  void Deliver() override { pending->Finish(std::move(result)); }

  Job job;
  Result result{};
  std::shared_ptr<Pending<Result>> pending = std::make_shared<Pending<Result>>();
};

template <class Job>
std::shared_ptr<Pending<std::invoke_result_t<Job>>> Background::Run(Job job) {
  const auto task = std::make_shared<TaskFor<Job>>(std::move(job));
  const auto pending = task->pending;
  Add(task);
  return pending;
}

}  // namespace Engine
