#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

struct UserInformation {
  std::string UserId;  // "fb." and the network's id
  std::string Name, Email;

  bool IsValid() const { return !UserId.empty(); }
  bool HasName() const { return !Name.empty(); }
  bool HasEmail() const { return Email.find('@') != std::string::npos; }
};

struct LoginState {
  bool LoggedIn = false;
  UserInformation User;
};

// Who the player is on the social network. Once logged in, they stay so for this run.
class SocialLoginService {
 public:
  static const LoginState& State() { return Engine::Shared<LoginState>(); }
  static bool LoggedIn() { return State().LoggedIn; }
  static void SetLoginState(UserInformation info) { Engine::Shared<LoginState>() = {true, std::move(info)}; }
};

}  // namespace Vantorel::Museum
