#pragma once

#include <map>

#include "services/Answer.h"

namespace Services {

// Configuration values that the cloud assigns to this player, for example the player's group in an A/B test.
class RemoteConfig {
 public:
  using Values = std::map<std::string, std::string>;

  virtual ~RemoteConfig() = default;

  virtual FutureAnswer<Outcome> SetDefaults(Values defaults) = 0;
  virtual FutureAnswer<Outcome> FetchAndActivate() = 0;
  // Returns the fetched values, and the default for each value that was not fetched.
  virtual Values AllValues() const = 0;
};

}  // namespace Services
