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

// Runs jobs that would take too long for a frame, on a few background threads. The result arrives on the main
// thread:
//
//   const Level level = co_await Background::Run([file] { return ReadLevel(file); });
//   Background::Run([file] { return ReadLevel(file); })->Then(*this, [this](const Level& level) { ... });
//
// A job must work on copies of its data, without scene objects and Refs. If it throws an exception, this is
// reported, and the result is a default value. Jobs that haven't started when the game ends are dropped.
class Background : public System {
 public:
  template <class Job>
  static std::shared_ptr<Pending<std::invoke_result_t<Job>>> Run(Job job);

  Background() = default;
  ~Background() override { Stop(); }
  // Waits for the running jobs and drops the others.
  void Stop() final;
  // Returns whether any job hasn't delivered its result yet.
  bool HasUnfinishedJobs() const { return undelivered_ > 0; }

 private:
  struct QueuedJob;
  template <class Job>
  struct QueuedJobWithResult;

  static void Add(std::shared_ptr<QueuedJob> queuedJob);
  void RunQueuedJobs();

  struct QueuedJob {
    virtual ~QueuedJob() = default;
    virtual void RunJob() = 0;
    virtual void DeliverJobResult() = 0;
  };

  std::mutex mutex_;
  std::condition_variable queueChanged_;
  std::deque<std::shared_ptr<QueuedJob>> queuedJobs_;
  std::vector<std::thread> threads_;
  bool stopped_ = false;
  int undelivered_ = 0;  // used only on the main thread
};

// Implementation

template <class Job>
struct Background::QueuedJobWithResult : QueuedJob {
  using Result = std::invoke_result_t<Job>;

  explicit QueuedJobWithResult(Job job) : job(std::move(job)) {}

  void RunJob() override {
    try {
      result = job();
    } catch (...) {
      ReportCaughtException("A job in the background failed");
    }
  }
  void DeliverJobResult() override { pending->Finish(std::move(result)); }

  Job job;
  Result result{};
  std::shared_ptr<Pending<Result>> pending = std::make_shared<Pending<Result>>();
};

template <class Job>
std::shared_ptr<Pending<std::invoke_result_t<Job>>> Background::Run(Job job) {
  const auto queuedJob = std::make_shared<QueuedJobWithResult<Job>>(std::move(job));
  const auto pending = queuedJob->pending;
  Add(queuedJob);
  return pending;
}

}  // namespace Engine
