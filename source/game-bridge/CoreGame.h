#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Settings of the hidden-object levels. The museum, the other part of the game, reads them, too.
struct CoreGame {
  static CoreGame& Instance() { return Engine::Shared<CoreGame>(); }

  // For A/B tests, the configuration has several variants, which are called branches. If true, the cloud
  // assigns the player to a branch. Otherwise the branch in the preferences is used.
  static constexpr bool UseRemoteConfigForABTesting = true;
  // Prefixes of keys in the preferences, which are stored on the device. The prefix and the id of a quest
  // form the key of the quest's next level. The first prefix is for room quests, the second one for level
  // quests.
  static constexpr const char* LastPlayedRoomQuestKey = "RoomQuest_LastPlayed_";
  static constexpr const char* LastPlayedQuestKey = "Quest_LastPlayed_";
  // The preference with this key contains the player's language, for example "de".
  static constexpr const char* LanguageKey = "lang";

  Engine::Event<const std::string&> LanguageChanged;
  bool ZenMode = false;
  // The variant (branch) of the downloaded configuration that a developer has chosen, or "na".
  std::string configBranch = "na";
};

}  // namespace Vantorel::RenovationGame
