#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/GameplayApi.h"
#include "game-bridge/MetagameApi.h"
#include "game-bridge/ServicesApi.h"
#include "game-bridge/TimelineAPI.h"

namespace Vantorel::RenovationGame {

// The connection between the two parts of the game: the museum and the hidden-object levels. They don't
// include each other's headers, and call each other only through the interfaces in this folder. A request
// without subscribers is ignored. A question without a subscriber, such as IsRoomUnlocked without the museum,
// returns false or null.
//
//   RenovationGameApi::Gameplay().GameplayLevelRequested.Subscribe(*this, &Loader::Play);
//   RenovationGameApi::Gameplay().RequestGameplayLevel(12);
class RenovationGameApi {
 public:
  static GameplayApi& Gameplay() { return Engine::Shared<GameplayApi>(); }
  static MetagameApi& Metagame() { return Engine::Shared<MetagameApi>(); }
  static ServicesApi& Services() { return Engine::Shared<ServicesApi>(); }
  static TimelineAPI& Timeline() { return Engine::Shared<TimelineAPI>(); }
};

}  // namespace Vantorel::RenovationGame
