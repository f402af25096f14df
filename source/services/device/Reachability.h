#pragma once

#include <optional>

#include "services/Answer.h"

namespace Services {

// Whether it is worth trying the network.
class Reachability {
 public:
  virtual ~Reachability() = default;

  virtual bool IsReachable() const = 0;
  // In milliseconds; none when there was no reply.
  virtual Answer<std::optional<int>> Ping(const std::string& host) = 0;
};

}  // namespace Services
