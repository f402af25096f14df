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

  virtual bool IsInitialised() const = 0;
  virtual Answer<Outcome> Initialise() = 0;
  // Tells the network that the game is being played.
  virtual void ActivateApp() = 0;

  virtual std::optional<SocialUser> CurrentUser() const = 0;
  // Asks the player for leave to read these; false when they would rather not.
  virtual Answer<bool> LogIn(const std::vector<std::string>& permissions) = 0;
  // Its window has come before the game, or has gone.
  Engine::Event<bool> GameCovered;
};

}  // namespace Services
