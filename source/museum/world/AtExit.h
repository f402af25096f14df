#pragma once

#include <functional>

namespace Vantorel::Museum {

// Tidies up after a routine however that ends: by itself, by an exception, or by being stopped.
class AtExit {
 public:
  explicit AtExit(std::function<void()> action) : action_(std::move(action)) {}
  AtExit(const AtExit&) = delete;
  ~AtExit() { action_(); }

 private:
  std::function<void()> action_;
};

}  // namespace Vantorel::Museum
