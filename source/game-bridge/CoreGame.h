#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Settings of the hidden-object levels that the museum also reads.
struct CoreGame {
  static CoreGame& Instance() { return Engine::Shared<CoreGame>(); }

  // For A/B tests, the configuration has several variants, which are called branches. If true, the cloud
  // assigns the player to a branch. Otherwise the branch in the preferences is used.
  static constexpr bool UseRemoteConfigForABTesting = true;
  // The key of the preference with the level that the player played last in a quest. The id of the quest is
  // appended to the key.
  static constexpr const char* LastPlayedRoomQuestKey = "RoomQuest_LastPlayed_";
  static constexpr const char* LastPlayedQuestKey = "Quest_LastPlayed_";
  // The key of the preference with the player's language, such as "de".
  static constexpr const char* LanguageKey = "lang";

  Engine::Event<const std::string&> LanguageChanged;
  bool ZenMode = false;
  // The variant (branch) of the downloaded configuration that a developer has chosen, or "na".
  std::string configBranch = "na";
};

}  // namespace Vantorel::RenovationGame
