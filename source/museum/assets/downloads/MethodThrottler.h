#pragma once

#include <deque>
#include <functional>

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

// Runs queued work on the main thread, in order and only so much of it each frame. It sets itself up when it
// is first given some.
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
