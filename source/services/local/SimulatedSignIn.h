#pragma once

#include "services/cloud/SocialNetwork.h"

namespace Services {

// Stores the accounts in the SimulatedServerDatabase.
class SimulatedSignIn : public SignIn {
 public:
  std::optional<CloudUser> CurrentUser() override;

  FutureAnswer<Outcome> SignInAnonymously() override;
  FutureAnswer<Outcome> SignInWith(const Credential& credential) override;
  void SignOut() override;

  FutureAnswer<Outcome> LinkToAccount(const Credential& credential) override;
  FutureAnswer<Outcome> SetEmail(const std::string& email) override;
  FutureAnswer<Outcome> DeleteAccount() override;

  std::optional<int> ErrorCodeOf(const Outcome& failure) const override;

 private:
  std::string CurrentUserId();
  void SetCurrentUser(const std::string& id);
};

// A social network with a single member. LogIn asks the player whether to log in as this member.
class SimulatedSocialNetwork : public SocialNetwork {
 public:
  bool IsInitialised() const override { return isInitialised_; }
  FutureAnswer<Outcome> Initialise() override;
  void ReportGameStart() override;

  std::optional<SocialUser> CurrentUser() const override;
  FutureAnswer<bool> LogIn(const std::vector<std::string>& permissions) override;

 private:
  bool isInitialised_ = false;
};

}  // namespace Services
