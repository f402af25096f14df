#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/economy/stores/StorePart.h"
#include "hidden-object/presentation/panels/ModalPanel.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// Offers an end to the advertisements at a lower price, once, after a level.
class NoAdsSpecialOffer : public ModalPanel, public PopUp, protected StorePart {
 public:
  Engine::Ref<Engine::RectNode> preAdsPanel, postAdsPanel1, postAdsPanel2, purchasedPanel, errorPanel;
  // The price and the buttons, which belong to the panel before the advertisements and to the second after.
  Engine::Ref<Engine::RectNode> deal;
  Engine::Ref<Engine::Text> postAds_middleText, postAdsAmount_txt, postAds_removeAdBtn_txt, errorMessageTxt;
  FIELDS_OF(ModalPanel, preAdsPanel, postAdsPanel1, postAdsPanel2, purchasedPanel, errorPanel, deal,
            postAds_middleText, postAdsAmount_txt, postAds_removeAdBtn_txt, errorMessageTxt)

  void Open(const Request& request) override;

  void ShowSecondPostAdPanel() { ShowOnly(*postAdsPanel2); }
  void Buy();
  void Dismiss() override;
  METHODS(ShowSecondPostAdPanel, Buy, Dismiss)

 private:
  void ShowOnly(Engine::RectNode& shown);
  void ShowPrices();
  void OnPurchased();
  void OnFailed(const std::string& message);

  bool showPreAds_ = false, buying_ = false, purchased_ = false;
};

}  // namespace HiddenObject
