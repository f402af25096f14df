/*
 * Shows one of five panels at a time and changes it as the player reads on, buys or fails to buy.
 * Open chooses the first panel and fills in the prices, and Buy leads to OnPurchased or
 * OnPurchaseFailed. Both a refusal and the end of the thanks go through Dismiss, where purchased_
 * keeps a sale from being reported as a dismissal.
 */
#include "hidden-object/economy/stores/NoAdsSpecialOffer.h"

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr char kDiscountedOfferId[] = "removeads_offer", kRegularOfferId[] = "removeads";
constexpr double kSecondsToShowThanks = 3;

}  // namespace

void NoAdsSpecialOffer::Open(const Request& request) {
  // Copies the callback alone, because the request is only a reference and may be gone when the
  // pop-up closes.
  onClosed = [closed = request.onClosed] { closed(false); };
  showPreAds_ = request.showPreAds;
  // forcePurchasePanel wins over showPreAds, but analytics still gets showPreAds_.
  ShowPanel(request.forcePurchasePanel ? *purchasedPanel : showPreAds_ ? *preAdsPanel : *postAdsPanel1);
  ShowPrices();
}

void NoAdsSpecialOffer::ShowPanel(RectNode& panelToShow) {
  for (const auto& page : {preAdsPanel, postAdsPanel1, postAdsPanel2, purchasedPanel, errorPanel})
    page->SetActive(page == &panelToShow);
  deal->SetActive(preAdsPanel == &panelToShow || postAdsPanel2 == &panelToShow);
}

void NoAdsSpecialOffer::ShowPrices() {
  const std::string price = appStore->GetSpecialOffer(kDiscountedOfferId).cost_cash;
  postAdsAmount_txt->Self().Parent()->SetActive(!price.empty());
  // Without a price, the button just says "Buy", and the comparison text stays as it was.
  if (price.empty()) return postAds_removeAdBtn_txt->SetText(Localisation::translate("Buy"));
  postAds_middleText->SetText(
      fmt::format(fmt::runtime(Localisation::translate("Go Ad-Free now for {} vs {} later")), price,
                  appStore->getSpecialOfferPrice(kRegularOfferId)));
  postAdsAmount_txt->SetText(price);
  postAds_removeAdBtn_txt->SetText(
      fmt::format(fmt::runtime(Localisation::translate("Remove Ads for {}")), price));
}

void NoAdsSpecialOffer::Buy() {
  // buying_ is never set back, so one pop-up starts one purchase at most, however often the button
  // is tapped.
  if (std::exchange(buying_, true)) return;
  const auto onFailed = Guarded(*this, [this](const std::string& message) { OnPurchaseFailed(message); });
  appStore->purchase(appStore->GetSpecialOffer(kDiscountedOfferId).storeID,
                     Guarded(*this, [this] { OnPurchased(); }), onFailed, onFailed);
}

void NoAdsSpecialOffer::OnPurchased() {
  purchased_ = true;
  ShowPanel(*purchasedPanel);
  audio->playReward(AudioManager::REWARD::UNLOCK_FEATURE);
  GameAnalytics::NoAdsSpecialOfferPurchased(showPreAds_, "purchased");
  After(kSecondsToShowThanks, [this] { Dismiss(); });
}

void NoAdsSpecialOffer::OnPurchaseFailed(const std::string& errorMessage) {
  ReportInformation("Purchase failed: {}", errorMessage);
  ShowPanel(*errorPanel);
  errorMessageTxt->SetText(Localisation::translate(errorMessage));
}

void NoAdsSpecialOffer::Dismiss() {
  // closingDown() keeps a second call during the closing animation from reporting the dismissal
  // twice.
  if (!purchased_ && !closingDown()) GameAnalytics::NoAdsSpecialOfferPurchased(showPreAds_, "dismissed");
  AnimateOut();
}

}  // namespace HiddenObject
