/*
 * Collects functions from any thread in a list guarded by a mutex, and calls them in posting order
 * on the main thread. Functions are accepted only between UseCurrentThread and
 * StopAcceptingFunctions. hasPosted is true while the list has entries, which also ends
 * WaitForPostedFunction.
 */
#include "engine/base/MainThread.h"

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/Report.h"

namespace Engine {
namespace {

std::atomic<std::thread::id> mainThread;

std::mutex mutex;
std::condition_variable functionPosted;
std::atomic<bool> hasPosted = false;  // avoids locking the mutex in most frames
std::vector<std::function<void()>> posted;

}  // namespace

void MainThread::Post(std::function<void()> call) {
  const std::lock_guard lock(mutex);
  // Checked under the lock, so that nothing can enter the list after StopAcceptingFunctions has
  // emptied it.
  if (mainThread.load() == std::thread::id()) return;
  posted.push_back(std::move(call));
  hasPosted = true;
  functionPosted.notify_one();
}

void MainThread::WaitForPostedFunction(double seconds) {
  std::unique_lock lock(mutex);
  functionPosted.wait_for(lock, std::chrono::duration<double>(seconds), [] { return hasPosted.load(); });
}

bool MainThread::IsCurrent() {
  const std::thread::id main = mainThread;
  return main == std::thread::id() || main == std::this_thread::get_id();
}

void MainThread::UseCurrentThread() {
  mainThread = std::this_thread::get_id();
}

void MainThread::StopAcceptingFunctions() {
  // Declared before the lock, so the functions are destroyed after unlocking and their destructors
  // can call Post without a deadlock.
  std::vector<std::function<void()>> dropped;
  const std::lock_guard lock(mutex);
  mainThread = std::thread::id();
  hasPosted = false;
  dropped.swap(posted);
}

void MainThread::RunPostedFunctions() {
  if (!hasPosted) return;
  std::vector<std::function<void()>> calls;
  {
    const std::lock_guard lock(mutex);
    // The calls run without the lock, so they can post again. Such functions wait for the next
    // run.
    calls.swap(posted);
    hasPosted = false;
  }
  for (auto& call : calls) {
    try {
      call();
    } catch (...) {
      ReportCaughtException("A call from another thread failed");
    }
  }
}

}  // namespace Engine
