#pragma once

#include <functional>

namespace Vantorel::Museum {

// Calls a function when it is destroyed. In a coroutine this happens however the coroutine ends: normally, by
// an exception, or because it is stopped.
class ScopeExit {
 public:
  explicit ScopeExit(std::function<void()> action) : action_(std::move(action)) {}
  ScopeExit(const ScopeExit&) = delete;
  ~ScopeExit() { action_(); }

 private:
  std::function<void()> action_;
};

}  // namespace Vantorel::Museum
