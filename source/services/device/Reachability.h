#pragma once

#include <optional>

#include "services/Answer.h"

namespace Services {

// Tells whether the device has a network connection.
class Reachability {
 public:
  virtual ~Reachability() = default;

  virtual bool HasNetworkConnection() const = 0;
  // Returns the response time in milliseconds, or nullopt if the host did not answer.
  virtual FutureAnswer<std::optional<int>> PingMilliseconds(const std::string& host) = 0;
};

}  // namespace Services
