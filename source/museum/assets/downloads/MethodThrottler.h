#pragma once

#include <deque>
#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

// A queue of functions that run on the main thread, in order. In each frame, it starts functions for up to
// MillisecondsPerFrame, and the rest waits for the next frame. The component is created when Enqueue is first
// called.
class MethodThrottler : public Engine::Component, public Engine::Single<MethodThrottler> {
 public:
  static constexpr int64_t MillisecondsPerFrame = 10;

  static void Enqueue(std::function<void()> callback);
  static bool HasMethodsInQueue() { return QueueLength() > 0; }
  static size_t QueueLength();

 private:
  void OnFrame() override;

  std::deque<std::function<void()>> callbacks_;
};

}  // namespace Vantorel::Museum
