#pragma once

#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Calendar.h"
#include "utils/Boxed.h"

namespace Vantorel::RenovationGame {

enum class LoginService { Facebook, Google, Apple };
ENUM_NAMES(LoginService, Facebook, Google, Apple)

enum class TutorialPhase { NotInTutorial, FirstTutorialLevel, SecondTutorialLevel };
ENUM_NAMES(TutorialPhase, NotInTutorial, FirstTutorialLevel, SecondTutorialLevel)

// The player's sound settings, which are valid in the museum and in the hidden-object levels.
struct GameAudioSettings {
  Zelbrook::Utils::Boxed<bool> SoundEffectsEnabled{true};
  Zelbrook::Utils::Boxed<bool> MusicEnabled{true};
};

// A chapter of the museum's story.
struct ChapterInfo {
  int ChapterIdx = 0;
  std::string Name;  // translated
};

// Describes the player's account in the cloud. A default-constructed object means that no player is signed
// in.
struct PlayerServiceLoginState {
  PlayerServiceLoginState() = default;
  PlayerServiceLoginState(std::string playerId, Engine::DateTime created, Engine::DateTime lastSeen,
                          bool hasServiceLogin)
      : Connected(true),
        PlayerId(std::move(playerId)),
        Created(created),
        LastSeen(lastSeen),
        HasServiceLogin(hasServiceLogin) {}

  bool Connected = false;
  std::string PlayerId;
  Engine::DateTime Created{}, LastSeen{};
  bool HasServiceLogin = false;  // true if the account is linked to a social network
};

// The coins in the donation box, its capacity, and the coins that it receives per hour while the game is open
// (`perHour`) and while it is closed (`perBackgroundHour`).
struct DonationFigures {
  int amount = 0, capacity = 0, perHour = 0, perBackgroundHour = 0;
};

}  // namespace Vantorel::RenovationGame
