#pragma once

#include "museum/data/analytics/AnalyticsEventSlots.h"
#include "museum/data/save/SaveFile.h"
#include "services/cloud/SignIn.h"

namespace Vantorel::Museum {

// The player's account and saves in the cloud. The museum also reports its analytics events here:
//
//   PlayerService::LogEvent("furniture_chosen", {.f1 = {"object_id", 12}, .s1 = {"room", "cafe"}});
class PlayerService {
 public:
  static constexpr char EVT_PRIVACY_ACCEPT[] = "privacy_accept", EVT_PRIVACY_DECLINE[] = "privacy_decline";

  // Adds the player's balances and the number of completed tasks to an analytics event, and passes the event
  // to the hidden-object game (the "core game"). Does nothing if `sendToCoreGame` is false.
  static void LogEvent(const std::string& eventType, const AnalyticsEventSlots& slots = {},
                       bool sendToCoreGame = true);

  // If true, no events are reported and the saves in the cloud are not used.
  static bool& Disabled();
  // Called when the cloud service has started. From then on, the hidden-object game is told who is signed in.
  static void Init();
  static bool Initialized();

  static std::optional<Services::CloudUser> LoggedInPlayer();
  static bool IsPlayerSignedIntoFacebook();
  // Signs the player out. An anonymous account and all its saves are deleted.
  static Engine::Routine Logout();

  // The saves of the signed-in player. If the cloud is disabled or not ready, UpdateSave, LoadSavedGame and
  // RemoveSave succeed at once and do nothing. If nobody is signed in, they fail. LoadSavedGame treats a
  // damaged save as if there were none.
  using DatabasePath = std::string;
  static DatabasePath GetSaveReference(int saveSlot);
  static Services::FutureAnswer<Services::Outcome> UpdateSave(const SaveFile& saveToUpload, int saveSlot);
  static Services::FutureAnswer<Services::Result<std::optional<SaveFile>>> LoadSavedGame(int slot);
  static Services::FutureAnswer<Services::Outcome> RemoveSave(int slot);
};

}  // namespace Vantorel::Museum
