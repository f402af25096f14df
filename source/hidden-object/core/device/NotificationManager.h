#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Schedules notifications on the device. They remind the player to return after one, two and three days of
// absence. The museum part of the game can schedule further notifications. When the game starts, all pending
// notifications are cancelled.
class NotificationManager : public Engine::Object {
 public:
  static NotificationManager& Instance() { return Engine::Shared<NotificationManager>(); }

  // Cancels all pending notifications. Then schedules the reminders, unless the player has forbidden
  // notifications or finished the story. If the device requires the player's permission and the game has not
  // asked for it yet, this function asks first. Called by the class GameAnalytics during the start of the
  // game. The parameters are only written to the log.
  void Initialize(bool usesAbTesting, const std::string& abBranch, bool abBranchIsValid);
  // Called when the player changes the switch for notifications in the settings.
  void toggleNotifications(bool notificationsEnabled);

  void ScheduleNotification(const std::string& title, const std::string& text, float delayInHours,
                            const std::string& ico, bool repeat, double repeatIntervalInHours);
  void CancelNotifications();
  // For tests: schedules two notifications that appear after 2 and 4 minutes.
  void DebugNotifications();

  // Raised if the player has opened the game by tapping a notification. The argument is its number, such as
  // "1".
  Engine::Event<const std::string&> OpenedFromNotification;
  // Raised when notifications have been allowed or forbidden. The arguments are the new status and the place
  // in the game where the player was asked.
  Engine::Event<const std::string&, const std::string&> PermissionChanged;
  std::string askedForPermissionLocation = "Start";

 private:
  void ReportTappedNotification();
  void StartRemindersOrAskForPermission();
  void RequestNotificationPermission();
  void InitialiseNotifications();
  void schedule2DefaultInactivityNotifications();
};

}  // namespace HiddenObject
