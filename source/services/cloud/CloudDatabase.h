#pragma once

#include <optional>

#include "services/Answer.h"

namespace Services {

// A database in the cloud that consists of one JSON tree. A path such as "users/12/0" selects a value in the
// tree.
class CloudDatabase {
 public:
  virtual ~CloudDatabase() = default;

  // Replaces the value at the path, including everything below it.
  virtual FutureAnswer<Outcome> SetRawJson(const std::string& path, const std::string& json) = 0;
  // Returns nullopt if there is no value at the path.
  virtual FutureAnswer<Result<std::optional<std::string>>> GetRawJson(const std::string& path) = 0;
  virtual FutureAnswer<Outcome> Remove(const std::string& path) = 0;
};

}  // namespace Services
