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
  int id = 0;  // given by the device
  std::string title, text, smallIcon, largeIcon;
  Engine::DateTime fireTime{};
  std::chrono::milliseconds repeatInterval{0};  // 0 for once
};

// Messages that the device shows at a set time, also while the game is closed.
class Notifications {
 public:
  virtual ~Notifications() = default;

  // Newer devices show none unless the player has allowed it.
  virtual bool NeedsPermission() const = 0;
  virtual Answer<bool> RequestPermission() = 0;

  virtual void RegisterChannel(const NotificationChannel& channel) = 0;
  virtual void Send(Notification notification, const std::string& channelId) = 0;
  // Those that are shown and those that are to come.
  virtual void CancelAll() = 0;

  // The one by which the player has opened the game.
  virtual std::optional<Notification> OpenedBy() const = 0;
};

}  // namespace Services
