#pragma once

#include <set>

#include "engine/scene/Node.h"
#include "services/device/Notifications.h"

namespace Services {

// Shows notifications as a banner over the running game. No part of the game runs after it is closed, so
// notifications that are due later are lost, and a notification can never open the game.
class LocalNotifications : public Notifications, public Engine::Object {
 public:
  bool NeedsPermission() const override;
  FutureAnswer<bool> RequestPermission() override;

  void RegisterChannel(const NotificationChannel& channel) override { channels_.insert(channel.id); }
  // Ignores the notification if its channel is not registered, as real devices do.
  void Send(Notification notification, const std::string& channelId) override;
  void CancelAll() override;

  std::optional<Notification> NotificationThatOpenedGame() const override { return std::nullopt; }

  const std::vector<Notification>& ScheduledNotifications() const { return scheduled_; }

 private:
  Engine::Routine DeliverDueNotifications();
  void ShowNextDueNotification();

  std::set<std::string> channels_;
  std::vector<Notification> scheduled_;
  int lastId_ = 0;
  Engine::RoutineHandle delivery_;
  Engine::Ref<Engine::Node> banner_;
};

}  // namespace Services
