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
  // The preferences are settings that are stored on the device. For each quest that the player has reached,
  // they contain the next level. The key of this value is one of the two texts below, followed by the id of
  // the quest.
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
