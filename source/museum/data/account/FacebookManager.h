#pragma once

#include "engine/scene/Component.h"

namespace Vantorel::Museum {

// Gives every player an account in the cloud, an anonymous one at first, and lets them claim it through the
// social network. If that login has an account already, the player moves to it; its save applies at the next
// load.
class FacebookManager : public Engine::Component {
 public:
  static void RequestLoginPermission(const std::string& permission);
  static const std::vector<std::string>& RequestPermissions();

  static void Login();
  // Whether an attempt has succeeded.
  static Engine::Event<bool>& OnLogin();

 private:
  void OnCreate() override;
  void OnStart() override;
};

}  // namespace Vantorel::Museum
