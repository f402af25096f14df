#include "engine/routines/Background.h"

#include "engine/base/MainThread.h"
#include "engine/scene/World.h"

namespace Engine {

void Background::Add(std::shared_ptr<BackgroundTask> task) {
  Background& self = World::Current().Get<Background>();
  const std::lock_guard lock(self.mutex_);
  if (self.stopped_) return;
  ++self.undelivered_;
  self.tasks_.push_back(std::move(task));
  const size_t maxThreads = std::clamp(std::thread::hardware_concurrency() / 2, 2u, 4u);
  if (self.threads_.size() < maxThreads) self.threads_.emplace_back([&self] { self.RunTasks(); });
  self.tasksChanged_.notify_one();
}

void Background::RunTasks() {
  while (true) {
    std::unique_lock lock(mutex_);
    tasksChanged_.wait(lock, [this] { return stopped_ || !tasks_.empty(); });
    if (stopped_) return;
    std::shared_ptr<BackgroundTask> task = std::move(tasks_.front());
    tasks_.pop_front();
    lock.unlock();
    task->RunJob();
    // The task is moved, not copied, so that it is destroyed on the main thread, with everything that it
    // contains.
    MainThread::Post([this, task = std::move(task)] {
      --undelivered_;
      task->DeliverResult();
    });
  }
}

void Background::Stop() {
  {
    const std::lock_guard lock(mutex_);
    stopped_ = true;
  }
  tasksChanged_.notify_all();
  for (std::thread& thread : threads_) thread.join();
  threads_.clear();
  tasks_.clear();
}

}  // namespace Engine
