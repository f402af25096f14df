#pragma once

#include <map>

#include "services/Answer.h"

namespace Services {

// Values that the cloud assigns to this player, such as the branch of a test.
class RemoteConfig {
 public:
  using Values = std::map<std::string, std::string>;

  virtual ~RemoteConfig() = default;

  virtual Answer<Outcome> SetDefaults(Values defaults) = 0;
  virtual Answer<Outcome> FetchAndActivate() = 0;
  // The fetched ones over the defaults.
  virtual Values AllValues() const = 0;
};

}  // namespace Services
