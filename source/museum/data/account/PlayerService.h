#pragma once

#include "museum/data/analytics/EventSlots.h"
#include "museum/data/save/SaveFile.h"
#include "services/cloud/SignIn.h"

namespace Vantorel::Museum {

// The museum's link to the cloud, and its one way to analytics:
//
//   PlayerService::LogEvent("furniture_chosen", {.f1 = {"object_id", 12}, .s1 = {"room", "cafe"}});
class PlayerService {
 public:
  static constexpr char EVT_PRIVACY_ACCEPT[] = "privacy_accept", EVT_PRIVACY_DECLINE[] = "privacy_decline";

  // Adds the balances and the number of completed tasks, and hands it to the hidden-object half.
  static void LogEvent(const std::string& eventType, const EventSlots& slots = {},
                       bool sendToCoreGame = true);

  // Turns off the reports and the save in the cloud.
  static bool& Disabled();
  // Once the cloud has started. From then on the bridge is told who is signed in.
  static void Init();
  static bool Initialized();

  static std::optional<Services::CloudUser> LoggedInPlayer();
  static bool IsPlayerSignedIntoFacebook();
  // An anonymous account is deleted with all its saves.
  static Engine::Routine Logout();

  // The signed-in player's saves. Without the cloud these succeed at once and do nothing; without a player
  // they fail. A save that can't be read counts as none.
  static std::string GetSaveReference(int slot);
  static Services::Answer<Services::Outcome> UpdateSave(const SaveFile& saveFile, int slot);
  static Services::Answer<Services::Result<std::optional<SaveFile>>> LoadSavedGame(int slot);
  static Services::Answer<Services::Outcome> RemoveSave(int slot);
};

}  // namespace Vantorel::Museum
