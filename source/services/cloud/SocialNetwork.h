#pragma once

#include "services/cloud/SignIn.h"

namespace Services {

struct SocialUser {
  std::string id, name, email;
  Credential credential;
};

// The social network with which a player can claim their account in the cloud.
class SocialNetwork {
 public:
  virtual ~SocialNetwork() = default;

  virtual std::optional<SocialUser> CurrentUser() const = 0;
  // Asks the player; false when they would rather not.
  virtual Answer<bool> LogIn() = 0;
  virtual void LogOut() = 0;
};

}  // namespace Services
