#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"

namespace HiddenObject {

// Reminds a player who stays away after one, two and three days, and schedules what the museum asks for.
// Every start of the game cancels what was pending.
class NotificationManager : public Engine::Object {
 public:
  static NotificationManager& Instance() { return Engine::Shared<NotificationManager>(); }

  // Called by FA, once it knows the branch.
  void Initialize(bool usesAbTesting, const std::string& abBranch, bool abBranchIsValid);
  // The switch of the settings.
  void toggleNotifications(bool notificationsEnabled);

  void ScheduleNotification(const std::string& title, const std::string& text, float delayInHours,
                            const std::string& ico, bool repeat, double repeatIntervalInHours);
  void CancelNotifications();
  // Two that are due within minutes.
  void DebugNotifications();

  // With the reminder's number.
  Engine::Event<const std::string&> OpenedFromNotification;
  // With the new status, and where the player was asked.
  Engine::Event<const std::string&, const std::string&> PermissionChanged;
  std::string askedForPermissionLocation = "Start";

 private:
  void ReportOpeningNotification();
  void RequestNotificationPermission();
  void InitialiseNotifications();
  void schedule2DefaultInactivityNotifications();
};

}  // namespace HiddenObject
