#pragma once

#include "engine/canvas/Text.h"
#include "hidden-object/economy/stores/StoreSystems.h"
#include "hidden-object/presentation/panels/ModalPanel.h"
#include "hidden-object/presentation/popups/PopUp.h"

namespace HiddenObject {

// A pop-up after a level, which offers to remove all advertisements for less than the usual price.
class NoAdsSpecialOffer : public ModalPanel, public PopUp, protected StoreSystems {
 public:
  Engine::Ref<Engine::RectNode> preAdsPanel, postAdsPanel1, postAdsPanel2, purchasedPanel, errorPanel;
  // The price and the buttons. They are visible together with preAdsPanel or postAdsPanel2.
  Engine::Ref<Engine::RectNode> deal;
  Engine::Ref<Engine::Text> postAds_middleText, postAdsAmount_txt, postAds_removeAdBtn_txt, errorMessageTxt;
  FIELDS_OF(ModalPanel, preAdsPanel, postAdsPanel1, postAdsPanel2, purchasedPanel, errorPanel, deal,
            postAds_middleText, postAdsAmount_txt, postAds_removeAdBtn_txt, errorMessageTxt)

  void Open(const Request& request) override;

  void ShowSecondPostAdPanel() { ShowPanel(*postAdsPanel2); }
  void Buy();
  void Dismiss() override;
  METHODS(ShowSecondPostAdPanel, Buy, Dismiss)

 private:
  void ShowPanel(Engine::RectNode& panelToShow);
  void ShowPrices();
  void OnPurchased();
  void OnPurchaseFailed(const std::string& errorMessage);

  bool showPreAds_ = false, buying_ = false, purchased_ = false;
};

}  // namespace HiddenObject
