/*
 * Sells special offers and confirms each purchase in an overlay. A tapped card's offer is kept in
 * selectedOffer_, because OnPurchaseProblem gets no card but must report the name and price. After
 * a purchase, offerType is set and the overlay opens; closing the overlay closes the store.
 */
#include "hidden-object/economy/stores/OffersStore.h"

#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/OffersStoreOverlay.h"

namespace HiddenObject {

using namespace Engine;
using enum OffersStore::OFFER_TYPE;

namespace {

OffersStore::OFFER_TYPE OfferTypeOf(const SpecialOffer& card) {
  // The class is tested first, because a bundle can also have noAds set and would otherwise count
  // as REMOVE_ADS.
  if (dynamic_cast<const SpecialOfferBundle*>(&card)) return BUNDLE;
  return card.offer_vo.noAds ? REMOVE_ADS : REMOVE_TIMER;
}

std::string ConfirmationText(const SpecialOffer& card) {
  const int levels = card.offer_vo.removeTimerFor;
  if (OfferTypeOf(card) == BUNDLE) return Localisation::translate("has been applied!");
  if (OfferTypeOf(card) == REMOVE_ADS) return Localisation::translate("No more ads from now on!");
  // Numbers from kUnlimitedLevels up mean forever. A smaller one, such as 10, gives "No timer for
  // the next 10 levels!".
  if (levels >= Catalogue::kUnlimitedLevels) return Localisation::translate("No timer forever!");
  return fmt::format(fmt::runtime(Localisation::translate("No timer for the next {} levels!")), levels);
}

}  // namespace

void SpecialOffer::OnCreate() {
  StoreCard::OnCreate();
  // ShowOffer is virtual, so a SpecialOfferBundle fills itself with its own version here and needs
  // no OnCreate.
  ShowOffer();
}

void SpecialOffer::ShowOffer() {
  offer_vo = appStore->GetSpecialOffer(packID);
  nameTxt->SetText(Localisation::translate(offer_vo.name));
  const std::string duration =
      offer_vo.noAds ? Localisation::translate("Forever") : TimerRemovalText(offer_vo.removeTimerFor);
  gainTxt->SetText(duration);
  ShowPrice(offer_vo);
}

void SpecialOfferBundle::ShowOffer() {
  const SpecialOfferBundleVO& bundle = appStore->GetSpecialBundle(packID);
  // Keeps only what a SpecialOfferVO can hold, which is enough for buying and reporting. The
  // contents are therefore shown from the full bundle below.
  offer_vo = bundle;
  nameTxt->SetText(Localisation::translate(bundle.name));
  ShowContents(bundle.Contents());
  ShowPrice(bundle);
  if (isBestDealOffer) ShowSticker(Localisation::translate("Best Deal"));
}

void OffersStore::OnStart() {
  MoneyStore::OnStart();
  // One subscription is enough for both kinds of cards, since SpecialOfferBundle derives from
  // SpecialOffer.
  SubscribeToCards<SpecialOffer>([this](SpecialOffer& card) { onOfferSelected(card); });
  GameAnalytics::SpecialStoreOpened(location);
}

void OffersStore::HideContents() {
  // Depends on the page shown now, so a player who has gone back to the first page gets the base
  // class's animation.
  if (!moreOffersShown()) return MoneyStore::HideContents();
  backdropOutDelay = 0;
  AnimateItemsOut({panel}, {});
}

void OffersStore::onOfferSelected(SpecialOffer& card) {
  selectedOffer_ = card.offer_vo;
  if (OfferTypeOf(card) == BUNDLE) {
    ReportInformation("onOfferBundleSelected purchasing : {} | purchaseProductID: {}", selectedOffer_.id,
                      selectedOffer_.storeID);
  }
  Buy(selectedOffer_, [this, &card] {
    // Must be set before the store closes, because the listener in BoosterStoreManager reads it at
    // that moment.
    offerType = OfferTypeOf(card);
    ReportInformation("{}Offer: {} purchased", offerType == BUNDLE ? "Bundle " : "", selectedOffer_.name);
    GameAnalytics::SpecialStorePurchase(location, selectedOffer_.cost_cash, selectedOffer_.name);
    ShowRewardPopUp(card);
  });
}

void OffersStore::ShowRewardPopUp(const SpecialOffer& card) {
  auto& overlay = Template::Load("hidden-object/stores/offer-overlay")->Copy<OffersStoreOverlay>(Self());
  overlay.rewardName_txt->SetText(card.nameTxt->text);
  overlay.rewardDetail_txt->SetText(ConfirmationText(card));
  overlay.ico->SetSprite(card.ico->sprite);
  overlay.onClosed = [this] { AnimateOut(); };
}

void OffersStore::OnPurchaseProblem(bool purchaseHadBegun, const std::string& message) {
  ShowError(purchaseHadBegun ? "Purchase problem" : "Purchasing Error", message);
  GameAnalytics::SpecialStorePurchaseError(location, selectedOffer_.cost_cash, selectedOffer_.name, message);
}

}  // namespace HiddenObject
