/*
 * Keeps the sent notifications in a list and lets one routine show them as banners when they are
 * due. Send starts the routine if it is not running, and it ends once it finds the list empty.
 * Because the same routine also waits for a banner's time to pass, two notifications that are due
 * together appear about six seconds apart: five for the banner and one for the next check.
 */
#include "services/local/LocalNotifications.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "services/local/LocalSettings.h"
#include "services/local/StandInBox.h"
#include "services/local/Wording.h"

namespace Services {

using namespace Engine;

namespace {

constexpr double kBannerSeconds = 5;

}  // namespace

bool LocalNotifications::NeedsPermission() const {
  return LocalSettings::Current().notificationsNeedPermission;
}

FutureAnswer<bool> LocalNotifications::RequestPermission() {
  return AskInSimulatedSystemDialog({.title = translate("Notifications"),
                                     .message = translate("Allow Quorvane to send you notifications?"),
                                     .smallPrint = translate("You can turn them off in the settings."),
                                     .yes = translate("Allow"),
                                     .no = translate("Don't allow")});
}

void LocalNotifications::Send(Notification notification, const std::string& channelId) {
  if (!channels_.contains(channelId)) return;
  notification.id = ++lastId_;
  scheduled_.push_back(std::move(notification));
  if (!delivery_.IsRunning()) delivery_ = World::Current().routines.Start(DeliverDueNotifications(), this);
}

void LocalNotifications::CancelAll() {
  scheduled_.clear();
  // The routine is not stopped here. It notices the empty list after its current wait, and a
  // notification sent before that is still delivered by it.
  if (banner_) banner_->Destroy();
}

Routine LocalNotifications::DeliverDueNotifications() {
  while (!scheduled_.empty()) {
    co_await RealSeconds{1};
    ShowNextDueNotification();
    if (!banner_) continue;
    co_await RealSeconds{kBannerSeconds};
    // Tested again, because CancelAll may have destroyed the banner during the wait.
    if (banner_) banner_->Destroy();
  }
}

void LocalNotifications::ShowNextDueNotification() {
  // The list can be empty here, if CancelAll was called during the routine's wait. Then this is
  // end(), which must not be dereferenced.
  const auto next = std::ranges::min_element(scheduled_, {}, &Notification::fireTime);
  const bool isDue = next != scheduled_.end() && next->fireTime <= UtcNow();
  if (!isDue) return;

  banner_ = Template::Load("services/banner")->Copy(World::Current().Root());
  banner_->FindDeep("Title")->Get<Text>()->SetPlainText(translate(next->title));
  banner_->FindDeep("Message")->Get<Text>()->SetPlainText(translate(next->text));

  const bool repeats = next->repeatInterval.count() > 0;
  if (repeats) {
    // Counts from now, not from the planned time. So an hourly notification planned for 12:00 but
    // shown at 12:10 comes next at 13:10, and missed repetitions are not made up for.
    next->fireTime = UtcNow() + next->repeatInterval;
  } else {
    scheduled_.erase(next);
  }
}

}  // namespace Services
