/*
 * Replaces the pending notifications at each call of Initialize, so the delays of the reminders
 * count from the latest start that schedules them. Whether they are scheduled depends on the
 * player's setting, the progress in the story and the permission. The museum part gets its
 * scheduling handler only along that same path. Everything is sent through ScheduleNotification,
 * which turns hours into a time and an interval for the device.
 */
#include "hidden-object/core/device/NotificationManager.h"

#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "services/device/Notifications.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::RenovationGameApi;

namespace {

constexpr char kChannelId[] = "hog_channel_id";
// The setting counts as on while it is absent. The permission has three states: absent means not
// answered yet, 0 denied and 1 granted.
constexpr char kEnabledKey[] = "localNotificationsEnabledInSettings",
               kGrantedKey[] = "localNotificationsGranted";

// A notification that reminds the player to return to the game. When the player has tapped it, the game
// recognises it by its title, so each title must be different.
struct Reminder {
  const char *title, *text, *icon;
  float afterHours;
  // 0 means that the reminder appears once. The last one below first appears after 72 hours and
  // then every 60 hours.
  double repeatHours = 0;
};

constexpr Reminder kReminders[] = {
    {"You were off to a great start!", "Please help Voru finish decorating of the museum.", "ico_happy", 24},
    {"Oh no, the museum's falling apart!", "Voru can't do it without you, will you help her?", "ico_sad", 48},
    {"You are Larkmoor Museum's only hope!", "Voru REALLY needs your help right now!", "ico_diss", 72, 60},
};

Services::Notifications& DeviceNotifications() {
  return Shared<Services::Notifications>();
}

std::chrono::milliseconds Hours(double hours) {
  // Rounding absorbs the inexactness of fractions: 2 minutes arrive as about 0.0333 hours and
  // become 120000 milliseconds.
  return std::chrono::milliseconds(std::llround(hours * 3'600'000));
}

void RegisterChannel() {
  DeviceNotifications().RegisterChannel({.id = kChannelId,
                                         .name = "Quorvane Default Channel",
                                         .description = "Generic notifications",
                                         .showsBadge = true,
                                         .lights = true,
                                         .publicOnLockScreen = true});
}

}  // namespace

void NotificationManager::Initialize(bool usesAbTesting, const std::string& abBranch, bool abBranchIsValid) {
  ReportInformation("Notifications: A/B testing {}, branch {}, valid {}", usesAbTesting, abBranch,
                    abBranchIsValid);
  // Comes before the conditions below, so that a player who has switched reminders off or finished
  // the story keeps none from an earlier start.
  CancelNotifications();
  ReportTappedNotification();
  const bool hasPlayerFinishedStory = Preferences::GetInt("Game_Completed") == 1;
  const bool areRemindersSwitchedOn = Preferences::GetInt(kEnabledKey, 1) == 1;
  if (areRemindersSwitchedOn && !hasPlayerFinishedStory) StartRemindersOrAskForPermission();
}

void NotificationManager::StartRemindersOrAskForPermission() {
  const bool hasPlayerAnswered = Preferences::Has(kGrantedKey);
  // After a stored denial, neither branch runs: nothing is scheduled and the player isn't asked
  // again at each start.
  if (!DeviceNotifications().NeedsPermission() || Preferences::GetInt(kGrantedKey) == 1) {
    InitialiseNotifications();
  } else if (!hasPlayerAnswered) {
    RequestNotificationPermission();
  }
}

void NotificationManager::ReportTappedNotification() {
  const auto tapped = DeviceNotifications().NotificationThatOpenedGame();
  if (!tapped) return;
  // If the notification is not in kReminders, its number is the one after the last reminder.
  const auto* reminder = std::ranges::find(kReminders, tapped->title, &Reminder::title);
  // The title of the second reminder gives 2. A title from DebugNotifications has a prefix, so it
  // matches none and gives 4.
  const auto number = reminder - kReminders + 1;
  ReportInformation("Opened from notification {} (id {}, \"{}\")", number, tapped->id, tapped->title);
  OpenedFromNotification.Raise(std::to_string(number));
}

void NotificationManager::RequestNotificationPermission() {
  // The answer arrives later, so Initialize can return before any reminder is scheduled.
  DeviceNotifications().RequestPermission()->Then(*this, [this](bool allowed) {
    const char* status = allowed ? "granted" : "denied";
    ReportInformation("Notification permission {}", status);
    if (allowed) InitialiseNotifications();
    PermissionChanged.Raise(status, askedForPermissionLocation);
    Preferences::SetInt(kGrantedKey, allowed);
  });
}

void NotificationManager::InitialiseNotifications() {
  // The channel has to exist before the first notification is sent, because Send refers to it by
  // its ID.
  RegisterChannel();
  schedule2DefaultInactivityNotifications();
  RenovationGameApi::Metagame().RequestScheduleNotification = [this](const auto&... arguments) {
    // The setting is read at each request, since the player can change it after this handler has
    // been installed.
    if (Preferences::GetInt(kEnabledKey, 1) == 1) ScheduleNotification(arguments...);
  };
}

void NotificationManager::schedule2DefaultInactivityNotifications() {
  for (const Reminder& reminder : kReminders) {
    ScheduleNotification(reminder.title, reminder.text, reminder.afterHours, reminder.icon,
                         reminder.repeatHours > 0, reminder.repeatHours);
  }
}

void NotificationManager::toggleNotifications(bool notificationsEnabled) {
  // Cancelling first also when switching on prevents duplicate reminders. Switching off removes
  // the museum's notifications too, and switching on again brings back only the reminders.
  CancelNotifications();
  if (notificationsEnabled) schedule2DefaultInactivityNotifications();
  Preferences::SetInt(kEnabledKey, notificationsEnabled);
  PermissionChanged.Raise(notificationsEnabled ? "enabled" : "disabled", askedForPermissionLocation);
}

void NotificationManager::ScheduleNotification(const std::string& title, const std::string& text,
                                               float delayInHours, const std::string& ico, bool repeat,
                                               double repeatIntervalInHours) {
  // The time is relative to this call. An interval of 0 stands for no repetition, whatever
  // interval was passed.
  DeviceNotifications().Send({.title = title,
                              .text = text,
                              .smallIcon = "ico_small",
                              .largeIcon = ico,
                              .fireTime = UtcNow() + Hours(delayInHours),
                              .repeatInterval = Hours(repeat ? repeatIntervalInHours : 0)},
                             kChannelId);
}

void NotificationManager::CancelNotifications() {
  DeviceNotifications().CancelAll();
}

void NotificationManager::DebugNotifications() {
  for (const int number : {1, 2}) {
    const Reminder& reminder = kReminders[number - 1];
    const int minutes = 2 * number;
    // The float divisor matters: with whole numbers, 2 / 60 would be 0 and the notification would
    // be due at once.
    ScheduleNotification(fmt::format("[Debug {}] {}", minutes, reminder.title), reminder.text, minutes / 60.f,
                         reminder.icon, false, 0);
    ReportInformation("DebugNotifications triggered | notification {} scheduled for {} minutes from now: {}",
                      number, minutes,
                      FormatTime("%F %T", ToLocalDateAndTime(UtcNow() + std::chrono::minutes(minutes))));
  }
}

}  // namespace HiddenObject
