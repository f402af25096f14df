#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Gives each player an account in the cloud. It is anonymous until the player logs in to the social network,
// which links the account to the login. If the login already has another account, the player is signed in to
// that one instead, and its save is used when the game is loaded the next time.
class FacebookManager : public Engine::Component {
 public:
  using PermissionsToRequest = std::vector<std::string>;

  static void RequestLoginPermission(const std::string& permission);
  // The permissions for which the next login will ask.
  static const PermissionsToRequest& RequestPermissions();

  static void Login();
  // Raised when a login has ended. The argument is true if it was successful.
  static Engine::Event<bool>& OnLogin();

 private:
  void OnCreate() override;
  void OnStart() override;
};

}  // namespace Vantorel::Museum
