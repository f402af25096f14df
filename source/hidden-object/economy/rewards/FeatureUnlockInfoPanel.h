#pragma once

#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/panels/ModalPanel.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// A panel in the museum that explains a feature which the last level has unlocked, such as quests. JSON
// template: "hidden-object/rewards/feature-info".
class FeatureUnlockInfoPanel : public ModalPanel, public PopUp {
 public:
  Engine::Ref<Engine::RectNode> donationBoxInfo, questsInfo, challengesInfo;
  FIELDS_OF(ModalPanel, donationBoxInfo, questsInfo, challengesInfo)

  UnlockFeatureType featureUnlockType = UnlockFeatureType::DonationBox;
  // Called when the panel has closed, but only if the player has tapped the button that leads to the feature.
  Action onAction;

  void Open(const Request& request) override;
  void ChooseAction() { AnimateOut(onAction); }
  METHODS_OF(ModalPanel, ChooseAction)

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
