#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Settings of the hidden-object half that the museum also reads.
struct CoreGame {
  static CoreGame& Instance() { return Engine::Shared<CoreGame>(); }

  // If true, the cloud assigns the player to a branch of the configuration, for A/B tests. Otherwise the
  // branch in the preferences is used.
  static constexpr bool UseRemoteConfigForABTesting = true;
  // The key of the preference with the level that the player played last in a quest. The id of the quest is
  // appended to the key.
  static constexpr const char* LastPlayedRoomQuestKey = "RoomQuest_LastPlayed_";
  static constexpr const char* LastPlayedQuestKey = "Quest_LastPlayed_";
  // The key of the preference with the player's language, such as "de".
  static constexpr const char* LanguageKey = "lang";

  Engine::Event<const std::string&> LanguageChanged;
  bool ZenMode = false;
  std::string configBranch = "na";  // the configuration branch that a developer has chosen
};

}  // namespace Vantorel::RenovationGame
