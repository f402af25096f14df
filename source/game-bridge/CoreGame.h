#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace Vantorel::RenovationGame {

// Settings of the hidden-object half that the museum reads too.
struct CoreGame {
  static CoreGame& Instance() { return Engine::Shared<CoreGame>(); }

  // Whether the cloud assigns the configuration's branch; otherwise the one in the preferences holds.
  static constexpr bool UseRemoteConfigForABTesting = true;
  // With a quest's id appended: the preference that holds the level last played in it.
  static constexpr const char* LastPlayedRoomQuestKey = "RoomQuest_LastPlayed_";
  static constexpr const char* LastPlayedQuestKey = "Quest_LastPlayed_";
  // The preference that holds the language with which the game starts, such as "de".
  static constexpr const char* LanguageKey = "lang";

  Engine::Event<const std::string&> LanguageChanged;
  bool ZenMode = false;
  std::string configBranch = "na";  // the branch that a developer has picked
};

}  // namespace Vantorel::RenovationGame
