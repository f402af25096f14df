#include "hidden-object/economy/ads/RewardedOffer.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using Vantorel::RenovationGame::RenovationGameApi;

namespace {

void ShowUnavailableMessage() {
  PopUpManager::Instance()->ShowAdUnavailablePopUp();
}

}  // namespace

bool RewardedOffer::ShowIfReady() const {
  if (requestLocation) FA::WatchAd(requestLocation, "Requested");
  if (RenovationGameApi::Services().IsRewardedAdReady()) {
    Show();
    return true;
  }
  FA::WatchAd(location, "RewardedAdNotReady");
  ShowUnavailableMessage();
  return false;
}

void RewardedOffer::Show() const {
  Engine::ReportInformation("{} requested", logName);
  const Engine::Ref cover(
      Engine::Template::Load("hidden-object/panels/ad-cover")->Copy(Engine::World::Current().Root()));
  const auto uncover = [cover] {
    if (cover) cover->Destroy();
  };
  // Removes the cover when all callbacks have been destroyed, because a failing service can drop them without
  // calling any.
  const std::shared_ptr<void> lastResort(nullptr, [uncover](void*) { uncover(); });
  const auto outcome = [&](const char* status, const char* word, Action then) {
    return
        [location = location, line = fmt::format("{} {}", logName, word), status, then, uncover, lastResort] {
          uncover();
          Engine::ReportInformation("{}", line);
          CallIfSet(then);
          FA::WatchAd(location, status);
        };
  };
  const auto declined = [onRefused = onRefused, onDeclined = onDeclined] {
    CallIfSet(onRefused);
    CallIfSet(onDeclined);
  };
  const auto apologise = [onRefused = onRefused] {
    ShowUnavailableMessage();
    CallIfSet(onRefused);
  };
  RenovationGameApi::Services().ShowRewardedAd(outcome("Granted", "granted", onGranted),
                                               outcome("Declined", "declined", declined),
                                               outcome("Unavailable", "unavailable", apologise));
}

}  // namespace HiddenObject
