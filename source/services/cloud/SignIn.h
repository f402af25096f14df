#pragma once

#include <optional>

#include "engine/base/Event.h"
#include "engine/scene/Calendar.h"
#include "services/Answer.h"

namespace Services {

// The proof that the player owns an account on a social network.
struct Credential {
  std::string provider, token;
};

struct CloudUser {
  std::string id, provider, email;
  Engine::DateTime created{}, lastSignIn{};

  bool IsAnonymous() const { return provider.empty(); }
};

// The player's account in the cloud. The player stays signed in when the game is closed and started again.
class SignIn {
 public:
  static constexpr char kCredentialInUse[] = "The credential belongs to another account";
  static constexpr int kCodeOfCredentialInUse = 10;

  virtual ~SignIn() = default;

  virtual std::optional<CloudUser> CurrentUser() = 0;
  Engine::Event<> StateChanged;

  virtual FutureAnswer<Outcome> SignInAnonymously() = 0;
  // Signs in to the account to which the credential is linked. If there is none, creates a new account.
  virtual FutureAnswer<Outcome> SignInWith(const Credential& credential) = 0;
  virtual void SignOut() = 0;

  // The next three functions fail if no account is signed in.
  virtual FutureAnswer<Outcome> LinkToAccount(const Credential& credential) = 0;
  virtual FutureAnswer<Outcome> SetEmail(const std::string& email) = 0;
  virtual FutureAnswer<Outcome> DeleteAccount() = 0;

  // Returns the error code that the service uses for this failure, or nullopt if it has none.
  virtual std::optional<int> ErrorCodeOf(const Outcome& failure) const = 0;
};

}  // namespace Services
