#pragma once

#include "game-bridge/TimeChallenge.h"

namespace Vantorel::Museum {

// The text that tells how long it takes until a daily challenge begins or ends.
struct ChallengeCountdown {
  enum class Phase { Waiting, Running, Expired };

  static ChallengeCountdown At(Zelbrook::Utils::LocalTime now,
                               const RenovationGame::UI_TimeChallengeVO& challenge);

  Phase phase;
  std::string text;  // translated; empty if the challenge has expired
};

}  // namespace Vantorel::Museum
