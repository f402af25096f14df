#pragma once

#include <string>

#include "engine/scene/Shared.h"

namespace Vantorel::Museum {

struct UserInformation {
  std::string UserId;  // "fb." followed by the player's id on the social network
  std::string Name, Email;

  bool IsValid() const { return !UserId.empty(); }
  bool HasName() const { return !Name.empty(); }
  bool HasEmail() const { return Email.find('@') != std::string::npos; }
};

struct LoginState {
  bool LoggedIn = false;
  UserInformation User;
};

// The player's identity on the social network. After a login, it is kept until the game ends.
class SocialLoginService {
 public:
  static const LoginState& State() { return Engine::Shared<LoginState>(); }
  static bool LoggedIn() { return State().LoggedIn; }
  static void SetLoginState(UserInformation info) { Engine::Shared<LoginState>() = {true, std::move(info)}; }
};

}  // namespace Vantorel::Museum
