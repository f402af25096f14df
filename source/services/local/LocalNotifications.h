#pragma once

#include <set>

#include "engine/scene/Node.h"
#include "services/device/Notifications.h"

namespace Services {

// Nothing of the game runs on this machine once it is closed. So a notification that comes due is shown as a
// banner over the game, and the rest end with the run; none ever opens the game.
class LocalNotifications : public Notifications, public Engine::Object {
 public:
  bool NeedsPermission() const override;
  Answer<bool> RequestPermission() override;

  void RegisterChannel(const NotificationChannel& channel) override { channels_.insert(channel.id); }
  // As on a device, one whose channel is not registered is dropped.
  void Send(Notification notification, const std::string& channelId) override;
  void CancelAll() override;

  std::optional<Notification> OpenedBy() const override { return std::nullopt; }

  const std::vector<Notification>& Scheduled() const { return scheduled_; }

 private:
  Engine::Routine WatchTheTime();
  void DeliverNextDue();

  std::set<std::string> channels_;
  std::vector<Notification> scheduled_;
  int lastId_ = 0;
  Engine::RoutineHandle watching_;
  Engine::Ref<Engine::Node> banner_;
};

}  // namespace Services
