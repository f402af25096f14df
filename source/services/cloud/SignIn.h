#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Calendar.h"
#include "services/Answer.h"

namespace Services {

// Shows that the player is somebody on a social network.
struct Credential {
  std::string provider, token;
};

struct CloudUser {
  std::string id, provider, email;
  Engine::DateTime created{}, lastSignIn{};

  bool IsAnonymous() const { return provider.empty(); }
};

// The player's account in the cloud. It stays signed in from one run to the next.
class SignIn {
 public:
  static constexpr char kCredentialInUse[] = "The credential belongs to another account";
  static constexpr int kCodeOfCredentialInUse = 10;

  virtual ~SignIn() = default;

  virtual std::optional<CloudUser> CurrentUser() = 0;
  Engine::Event<> StateChanged;

  virtual Answer<Outcome> SignInAnonymously() = 0;
  // To the account that it belongs to, or to a new one.
  virtual Answer<Outcome> SignInWith(const Credential& credential) = 0;
  virtual void SignOut() = 0;

  // These fail when nobody is signed in.
  virtual Answer<Outcome> Link(const Credential& credential) = 0;
  virtual Answer<Outcome> SetEmail(const std::string& email) = 0;
  virtual Answer<Outcome> DeleteAccount() = 0;

  // The service's own number for a failure, if it has one.
  virtual std::optional<int> ErrorCodeOf(const Outcome& failure) const = 0;
};

}  // namespace Services
