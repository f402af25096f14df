/*
 * Passes jobs through a queue to worker threads and their results back to the main thread. Add
 * starts up to one thread per call until the limit is reached, and the threads then sleep until a
 * job or Stop wakes them. mutex_ guards the queue and stopped_.
 */
#include "engine/routines/Background.h"

#include "engine/base/MainThread.h"
#include "engine/scene/World.h"

namespace Engine {

void Background::Add(std::shared_ptr<QueuedJob> queuedJob) {
  Background& self = World::Current().Get<Background>();
  const std::lock_guard lock(self.mutex_);
  if (self.stopped_) return;
  ++self.undelivered_;
  self.queuedJobs_.push_back(std::move(queuedJob));
  // 12 hardware threads give 6, lowered to 4; an unknown number counts as 0 and gives 2.
  const size_t maxThreads = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
  if (self.threads_.size() < maxThreads) self.threads_.emplace_back([&self] { self.RunQueuedJobs(); });
  self.queueChanged_.notify_one();
}

void Background::RunQueuedJobs() {
  while (true) {
    std::unique_lock lock(mutex_);
    queueChanged_.wait(lock, [this] { return stopped_ || !queuedJobs_.empty(); });
    if (stopped_) return;
    std::shared_ptr<QueuedJob> queuedJob = std::move(queuedJobs_.front());
    queuedJobs_.pop_front();
    lock.unlock();
    queuedJob->RunJob();
    // The queued job is moved, not copied, so that it is destroyed on the main thread, with everything that
    // it contains.
    MainThread::Post([this, queuedJob = std::move(queuedJob)] {
      --undelivered_;
      queuedJob->DeliverJobResult();
    });
  }
}

void Background::Stop() {
  {
    const std::lock_guard lock(mutex_);
    // Without the lock, a worker could miss the wake-up between its check and its wait, and join
    // would hang.
    stopped_ = true;
  }
  queueChanged_.notify_all();
  for (std::thread& thread : threads_) thread.join();
  threads_.clear();
  queuedJobs_.clear();
}

}  // namespace Engine
