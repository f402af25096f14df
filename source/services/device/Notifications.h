#pragma once

#include <optional>

#include "engine/scene/Calendar.h"
#include "services/Answer.h"

namespace Services {

struct NotificationChannel {
  enum class Importance { Low, Default, High };

  std::string id, name, description, group;
  Importance importance = Importance::Default;
  bool showsBadge = false, lights = false, vibrates = false, bypassesDoNotDisturb = false,
       publicOnLockScreen = false;
};

struct Notification {
  int id = 0;  // assigned by the device
  std::string title, text, smallIcon, largeIcon;
  Engine::DateTime fireTime{};
  std::chrono::milliseconds repeatInterval{0};  // 0: shown only once
};

// Messages that the device shows at a given time, even while the game is closed.
class Notifications {
 public:
  virtual ~Notifications() = default;

  // Returns whether the player has to allow notifications first, as on newer devices.
  virtual bool NeedsPermission() const = 0;
  virtual FutureAnswer<bool> RequestPermission() = 0;

  virtual void RegisterChannel(const NotificationChannel& channel) = 0;
  virtual void Send(Notification notification, const std::string& channelId) = 0;
  // Removes the visible notifications and cancels the scheduled ones.
  virtual void CancelAll() = 0;

  // Returns the notification that the player tapped to open the game, or nullopt.
  virtual std::optional<Notification> NotificationThatOpenedGame() const = 0;
};

}  // namespace Services
