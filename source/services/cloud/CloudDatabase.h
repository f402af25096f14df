#pragma once

#include <optional>

#include "services/Answer.h"

namespace Services {

// One tree of JSON in the cloud, reached by paths such as "users/12/0".
class CloudDatabase {
 public:
  virtual ~CloudDatabase() = default;

  // Replaces all that is at the path and below it.
  virtual Answer<Outcome> SetRawJson(const std::string& path, const std::string& json) = 0;
  // Its value is none when there is nothing at the path.
  virtual Answer<Result<std::optional<std::string>>> GetRawJson(const std::string& path) = 0;
  virtual Answer<Outcome> Remove(const std::string& path) = 0;
};

}  // namespace Services
