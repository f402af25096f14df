#pragma once

#include "game-bridge/TimeChallenge.h"

namespace Vantorel::Museum {

// Where a moment lies in the time of a challenge, and how its card words that.
struct ChallengeCountdown {
  enum class Phase { Waiting, Running, Expired };

  static ChallengeCountdown At(Zelbrook::Utils::LocalTime now,
                               const RenovationGame::UI_TimeChallengeVO& challenge);

  Phase phase;
  std::string text;  // translated; empty once it has expired
};

}  // namespace Vantorel::Museum
