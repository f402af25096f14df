/*
 * Spreads queued functions over frames by checking a time limit between them.
 */
#include "museum/assets/downloads/MethodThrottler.h"

#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

void MethodThrottler::Enqueue(std::function<void()> callback) {
  if (!Instance()) World::Current().Root().AddChild("ThrottledMethodQueue").Add<MethodThrottler>();
  Instance()->callbacks_.push_back(std::move(callback));
}

size_t MethodThrottler::QueueLength() {
  return Instance() ? Instance()->callbacks_.size() : 0;
}

void MethodThrottler::OnFrame() {
  if (callbacks_.empty()) return;
  using Stopwatch = std::chrono::steady_clock;
  const auto end = Stopwatch::now() + std::chrono::milliseconds(MillisecondsPerFrame);
  // One function runs even if it alone exceeds the limit. With functions of 4 ms each, three
  // start, at 0, 4 and 8 ms, and the fourth waits.
  do {
    const auto callback = std::move(callbacks_.front());
    // Removed before the call, so that the function can itself use the queue.
    callbacks_.pop_front();
    callback();
  } while (!callbacks_.empty() && Stopwatch::now() < end);
}

}  // namespace Vantorel::Museum
