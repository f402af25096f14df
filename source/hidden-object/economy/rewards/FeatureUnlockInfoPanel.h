#pragma once

#include "hidden-object/presentation/museum-side/MuseumScreens.h"
#include "hidden-object/presentation/panels/ModalPanel.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// Explains in the museum what a level has just unlocked: "hidden-object/rewards/feature-info".
class FeatureUnlockInfoPanel : public ModalPanel, public PopUp {
 public:
  Engine::Ref<Engine::RectNode> donationBoxInfo, questsInfo, challengesInfo;
  FIELDS_OF(ModalPanel, donationBoxInfo, questsInfo, challengesInfo)

  UnlockFeatureType featureUnlockType = UnlockFeatureType::DonationBox;
  // When it has gone, and only if the player wants to be led there.
  Action onAction;

  void Open(const Request& request) override;
  void ChooseAction() { AnimateOut(onAction); }
  METHODS_OF(ModalPanel, ChooseAction)

 private:
  void OnStart() override;
};

}  // namespace HiddenObject
