/*
 * Requests a rewarded advertisement behind a screen cover and handles each result with the same
 * steps: remove the cover, write a log line, call the offer's callback and report to analytics.
 * ShowIfReady() checks first and calls Show() only if an advertisement is ready. Show() called
 * directly leaves that case to the callback for unavailability.
 */
#include "hidden-object/economy/ads/RewardedOffer.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/presentation/popups/PopUpManager.h"

namespace HiddenObject {

using Vantorel::RenovationGame::RenovationGameApi;

namespace {

void ReportToAnalytics(const char* location, const char* status) {
  GameAnalytics::WatchAd(location, status);
}

void ShowUnavailableMessage() {
  PopUpManager::Instance()->ShowAdUnavailablePopUp();
}

// Covers the screen and returns a function that removes the cover. The cover also disappears when all copies
// of the function have been destroyed, because a failing service can drop its callbacks without calling any.
Action CoverScreen() {
  // The reference shows whether the cover still exists, so removing it a second time does nothing.
  const Engine::Ref cover(
      Engine::Template::Load("hidden-object/panels/ad-cover")->Copy(Engine::World::Current().Root()));
  const auto uncover = [cover] {
    if (cover) cover->Destroy();
  };
  // The pointer is null and only its deleter matters. A shared_ptr made with a deleter runs it
  // even for null, here when the last copy of the returned function is gone.
  const std::shared_ptr<void> uncoverWhenDropped(nullptr, [uncover](void*) { uncover(); });
  return [uncover, uncoverWhenDropped] { uncover(); };
}

}  // namespace

bool RewardedOffer::ShowIfReady() const {
  if (requestLocation) ReportToAnalytics(requestLocation, "Requested");
  if (RenovationGameApi::Services().IsRewardedAdReady()) {
    Show();
    return true;
  }
  ReportToAnalytics(location, "RewardedAdNotReady");
  ShowUnavailableMessage();
  return false;
}

void RewardedOffer::Show() const {
  Engine::ReportInformation("{} requested", logName);
  const Action uncoverScreen = CoverScreen();
  const auto makeCallback = [&](const char* analyticsStatus, const char* resultInLog, Action reaction) {
    const std::string logLine = fmt::format("{} {}", logName, resultInLog);
    // The values are copied, because the offer may be gone when the result arrives. For `location`
    // only the pointer is copied, so its text must live until then, as a string literal does.
    return [location = location, logLine, analyticsStatus, reaction, uncoverScreen] {
      // The cover goes first, so that it no longer blocks taps on anything the reaction opens.
      uncoverScreen();
      Engine::ReportInformation("{}", logLine);
      CallIfSet(reaction);
      ReportToAnalytics(location, analyticsStatus);
    };
  };
  const auto whenUnavailable = [onUnavailable = onUnavailable] {
    ShowUnavailableMessage();
    CallIfSet(onUnavailable);
  };
  RenovationGameApi::Services().ShowRewardedAd(makeCallback("Granted", "granted", onGranted),
                                               makeCallback("Declined", "declined", onDeclined),
                                               makeCallback("Unavailable", "unavailable", whenUnavailable));
}

}  // namespace HiddenObject
