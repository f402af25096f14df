/*
 * Open() stores the feature and the callback, and OnStart() shows the matching text, so Open()
 * must come first or the default DonationBox appears.
 */
#include "hidden-object/economy/rewards/FeatureUnlockInfoPanel.h"

namespace HiddenObject {

void FeatureUnlockInfoPanel::Open(const Request& request) {
  featureUnlockType = static_cast<UnlockFeatureType>(request.featureUnlockType);
  // The callback is copied, because it runs only after the panel has closed, when the request may
  // be gone.
  onAction = [act = request.onClosed] { act(false); };
}

void FeatureUnlockInfoPanel::OnStart() {
  ModalPanel::OnStart();
  donationBoxInfo->SetActive(featureUnlockType == UnlockFeatureType::DonationBox);
  questsInfo->SetActive(featureUnlockType == UnlockFeatureType::Quest);
  challengesInfo->SetActive(featureUnlockType == UnlockFeatureType::Challenges);
  AudioManager::Instance()->playReward(AudioManager::REWARD::UNLOCK_FEATURE);
}

}  // namespace HiddenObject
