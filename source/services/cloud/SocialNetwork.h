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
  virtual FutureAnswer<Outcome> Initialise() = 0;
  // Tells the social network that the player has started the game.
  virtual void ReportGameStart() = 0;

  virtual std::optional<SocialUser> CurrentUser() const = 0;
  // Asks the player to log in, and to allow the game to read the data that `permissions` names, such as the
  // public profile. The answer is false if the player refuses.
  virtual FutureAnswer<bool> LogIn(const std::vector<std::string>& permissions) = 0;
  // Raised with true when the social network's login window opens in front of the game, and with false when
  // it has closed.
  Engine::Event<bool> LoginWindowToggled;
};

}  // namespace Services
