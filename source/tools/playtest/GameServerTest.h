#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Component.h"

namespace Tools::Remote {

// Tries a player-data server and logs what it answers: an account registers, logs in and saves twice, and a
// second one then logs in as the first.
class GameServerTest : public Engine::Component {
 public:
  std::string Endpoint;
  std::string Email = "tester@players.invalid", RealName = "Test Player";
  FIELDS(Endpoint, Email, RealName)
  METHODS(Test)

  void Test() { StartRoutine(Exchange()); }
  // A call that fails ends it with that error.
  Engine::Routine Exchange();
};

}  // namespace Tools::Remote
