#pragma once

#include "hidden-object/core/analytics/GameAnalytics.h"
#include "hidden-object/economy/stores/MoneyStore.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// A card with a special offer. The player can buy the removal of all advertisements, or levels without
// a time limit.
class SpecialOffer : public StoreCard {
 public:
  std::string packID;
  FIELDS(packID)

  SpecialOfferVO offer_vo;

 private:
  void OnCreate() override;
  virtual void ShowOffer();
};

// A card with an offer that combines several things: coins, boosters, unlimited energy, levels without a time
// limit, and the removal of all advertisements.
class SpecialOfferBundle : public SpecialOffer {
 public:
  bool isBestDealOffer = false;
  FIELDS_OF(SpecialOffer, isBestDealOffer)

 private:
  void ShowOffer() override;
};

// Sells special offers, such as the removal of all advertisements. The store closes after a purchase.
class OffersStore : public MoneyStore {
 public:
  using LOCATION = OffersLocation;
  enum class OFFER_TYPE { CANCEL, REMOVE_ADS, REMOVE_TIMER, BUNDLE };

  LOCATION location = LOCATION::CORE_SETTINGS;
  // The kind of offer that the player has bought in this store. It stays CANCEL if nothing was bought or the
  // purchase failed.
  OFFER_TYPE offerType = OFFER_TYPE::CANCEL;

 private:
  void OnStart() override;
  void HideContents() override;
  void OnPurchaseProblem(bool purchaseHadBegun, const std::string& message) override;
  void onOfferSelected(SpecialOffer& card);
  void ShowRewardPopUp(const SpecialOffer& card);

  SpecialOfferVO selectedOffer_;
};

}  // namespace HiddenObject
