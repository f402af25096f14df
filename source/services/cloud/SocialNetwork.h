#pragma once

#include "services/cloud/SignIn.h"

namespace Services {

struct SocialUser {
  std::string id, name, email;
  Credential credential;
};

// The social network through which players can sign in to their cloud account.
class SocialNetwork {
 public:
  virtual ~SocialNetwork() = default;

  virtual bool IsInitialised() const = 0;
  virtual Answer<Outcome> Initialise() = 0;
  // Tells the social network that the player has started the game.
  virtual void ActivateApp() = 0;

  virtual std::optional<SocialUser> CurrentUser() const = 0;
  // Asks the player to log in and to allow the game to read this information. The answer is false if the
  // player refuses.
  virtual Answer<bool> LogIn(const std::vector<std::string>& permissions) = 0;
  // Raised with true when a window of the network covers the game, and with false when the window has closed.
  Engine::Event<bool> GameCovered;
};

}  // namespace Services
