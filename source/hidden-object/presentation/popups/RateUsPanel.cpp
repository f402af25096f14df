/*
 * Gets a token from the store's review service, opens the review dialog with it, and turns to the
 * game's store page if the dialog fails. The panel only starts this routine and closes itself
 * through onAsked.
 */
#include "hidden-object/presentation/popups/RateUsPanel.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "services/device/Device.h"
#include "services/store/Review.h"

namespace HiddenObject {

using namespace Engine;

namespace {

void OpenGamePageInAppStore() {
  ReportInformation("RateUsPanel | Using market paget to show rating");
  auto& device = Shared<Services::Device>();
  device.OpenUrl(device.AppStoreLink(device.AppIdentifier()));
}

}  // namespace

void RateUsPanel::Rate() {
  // Keeps a second tap from starting another request.
  ok_btn->SetInteractable(false);
  if (auto* audio = AudioManager::Instance()) audio->playClick();
  StartRoutine(AskForReview("popup", [this] { AnimateOut(); }));
}

// The parameters are taken by value because the coroutine still uses them after its first wait.
Routine AskForReview(std::string placeInGameForAnalytics, std::function<void()> onAsked) {
  const auto request = co_await Shared<Services::Review>().RequestReviewDialogToken();
  if (!request.Succeeded()) {
    ReportInformation("RateUsPanel | Could not show the rating prompt!");
    ReportInformation("{}", request.error);
    // Without a token, neither the analytics call nor onAsked is reached.
    co_return;
  }
  ReportInformation("RateUsPanel | review info {}", request.value);
  const Services::Outcome launch = co_await Shared<Services::Review>().ShowReviewDialog(request.value);
  ReportInformation("RateUsPanel | is done true");
  ReportInformation("RateUsPanel | is IsSuccessful {}", launch.Succeeded());
  // The store page counts as asking too, so the steps below run in both cases.
  if (!launch.Succeeded()) OpenGamePageInAppStore();
  GameAnalytics::RateUsCalled(placeInGameForAnalytics);
  if (onAsked) onAsked();
}

}  // namespace HiddenObject
