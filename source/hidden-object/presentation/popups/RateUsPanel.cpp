#include "hidden-object/presentation/popups/RateUsPanel.h"

#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/presentation/sound/AudioManager.h"
#include "services/device/Device.h"
#include "services/store/Review.h"

namespace HiddenObject {

using namespace Engine;

void RateUsPanel::Rate() {
  ok_btn->SetInteractable(false);
  if (auto* am = AudioManager::Instance()) am->playClick();
  StartRoutine(Review());
}

Routine RateUsPanel::Review() {
  const Services::Outcome outcome = co_await Shared<Services::Review>().RequestReview();
  ReportInformation("RateUsPanel | is IsSuccessful {}", outcome.Succeeded());
  if (!outcome.Succeeded()) {
    ReportInformation("RateUsPanel | Could not show the rating prompt! {}", outcome.error);
    ReportInformation("RateUsPanel | Using market paget to show rating");
    auto& device = Shared<Services::Device>();
    device.OpenAddress(device.StoreLink(device.AppIdentifier()));
  }
  FA::RateUsCalled("popup");
  AnimateOut();
}

}  // namespace HiddenObject
