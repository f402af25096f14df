#pragma once

#include "engine/scene/Shared.h"
#include "game-bridge/GameplayApi.h"
#include "game-bridge/MetagameApi.h"
#include "game-bridge/ServicesApi.h"
#include "game-bridge/TimelineAPI.h"

namespace Vantorel::RenovationGame {

// The only place where the museum and the hidden-object half meet. A request that nobody has subscribed to is
// dropped; a question that nobody answers gets a no.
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
