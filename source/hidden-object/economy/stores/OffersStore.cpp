#include "hidden-object/economy/stores/OffersStore.h"

#include "hidden-object/core/text/Localisation.h"
#include "hidden-object/economy/stores/OffersStoreOverlay.h"

namespace HiddenObject {

using namespace Engine;
using enum OffersStore::OFFER_TYPE;

namespace {

OffersStore::OFFER_TYPE TypeOf(const SpecialOffer& card) {
  if (dynamic_cast<const SpecialOfferBundle*>(&card)) return BUNDLE;
  return card.offer_vo.noAds ? REMOVE_ADS : REMOVE_TIMER;
}

std::string DetailOf(const SpecialOffer& card) {
  const int levels = card.offer_vo.removeTimerFor;
  if (TypeOf(card) == BUNDLE) return Localisation::translate("has been applied!");
  if (TypeOf(card) == REMOVE_ADS) return Localisation::translate("No more ads from now on!");
  if (levels >= Catalogue::kLevelsForEver) return Localisation::translate("No timer forever!");
  return fmt::format(fmt::runtime(Localisation::translate("No timer for the next {} levels!")), levels);
}

}  // namespace

void SpecialOffer::OnCreate() {
  StoreCard::OnCreate();
  ShowOffer();
}

void SpecialOffer::ShowOffer() {
  offer_vo = appStore->SpecialOfferOf(packID);
  nameTxt->SetText(Localisation::translate(offer_vo.name));
  gainTxt->SetText(offer_vo.noAds ? Localisation::translate("Forever") : LevelsText(offer_vo.removeTimerFor));
  ShowPrice(offer_vo);
}

void SpecialOfferBundle::ShowOffer() {
  const SpecialOfferBundleVO& bundle = appStore->SpecialBundleOf(packID);
  offer_vo = bundle;
  nameTxt->SetText(Localisation::translate(bundle.name));
  ShowContents(bundle.Contents());
  ShowPrice(bundle);
  if (isBestDealOffer) ShowSticker(Localisation::translate("Best Deal"));
}

void OffersStore::OnStart() {
  MoneyStore::OnStart();
  ListenTo<SpecialOffer>([this](SpecialOffer& card) { onOfferSelected(card); });
  FA::SpecialStoreOpened(location);
}

void OffersStore::PutAway() {
  if (!moreOffersShown()) return MoneyStore::PutAway();
  backdropOutDelay = 0;
  PopOut({panel}, {});
}

void OffersStore::onOfferSelected(SpecialOffer& card) {
  chosen_ = card.offer_vo;
  if (TypeOf(card) == BUNDLE) {
    ReportInformation("onOfferBundleSelected purchasing : {} | purchaseProductID: {}", chosen_.id,
                      chosen_.storeID);
  }
  Buy(chosen_, [this, &card] {
    offerType = TypeOf(card);
    ReportInformation("{}Offer: {} purchased", offerType == BUNDLE ? "Bundle " : "", chosen_.name);
    FA::SpecialStorePurchase(location, chosen_.cost_cash, chosen_.name);
    ShowRewardPopUp(card);
  });
}

void OffersStore::ShowRewardPopUp(const SpecialOffer& card) {
  auto& overlay = Template::Load("hidden-object/stores/offer-overlay")->Copy<OffersStoreOverlay>(Self());
  overlay.rewardName_txt->SetText(card.nameTxt->text);
  overlay.rewardDetail_txt->SetText(DetailOf(card));
  overlay.ico->SetSprite(card.ico->sprite);
  overlay.onClosed = [this] { AnimateOut(); };
}

void OffersStore::OnPurchaseProblem(bool hadBegun, const std::string& message) {
  ShowError(hadBegun ? "Purchase problem" : "Purchasing Error", message);
  FA::SpecialStorePurchaseError(location, chosen_.cost_cash, chosen_.name, message);
}

}  // namespace HiddenObject
