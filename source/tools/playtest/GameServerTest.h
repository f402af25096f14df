#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace Tools::Remote {

// Tests a server for player accounts and saves, and logs its answers. A first account registers, logs in with
// a random key and saves twice. Then a second account registers and logs in with the same key. The server
// should then answer with the player and the saves of the first account.
class GameServerTest : public Engine::Component {
 public:
  std::string Endpoint;
  std::string Email = "tester@players.invalid", RealName = "Test Player";
  FIELDS(Endpoint, Email, RealName)
  METHODS(Test)

  void Test() { StartRoutine(SendRequests()); }
  // Sends the requests one after the other. Throws if a request fails. Ends early if the server doesn't
  // accept a new account or the first save.
  Engine::Routine SendRequests();
};

}  // namespace Tools::Remote
