#pragma once

#include "hidden-object/core/analytics/FA.h"
#include "hidden-object/economy/stores/MoneyStore.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// An end to the advertisements, or to the timer for some levels.
class SpecialOffer : public StoreCard {
 public:
  std::string packID;
  FIELDS(packID)

  SpecialOfferVO offer_vo;

 private:
  void OnCreate() override;
  virtual void ShowOffer();
};

// Both of those, with coins, boosters and unlimited energy.
class SpecialOfferBundle : public SpecialOffer {
 public:
  bool isBestDealOffer = false;
  FIELDS_OF(SpecialOffer, isBestDealOffer)

 private:
  void ShowOffer() override;
};

// Sells the special offers, and closes after a purchase.
class OffersStore : public MoneyStore {
 public:
  using LOCATION = OffersLocation;
  enum class OFFER_TYPE { CANCEL, REMOVE_ADS, REMOVE_TIMER, BUNDLE };

  LOCATION location = LOCATION::CORE_SETTINGS;
  // What was bought here; a purchase that failed counts for nothing.
  OFFER_TYPE offerType = OFFER_TYPE::CANCEL;

 private:
  void OnStart() override;
  void PutAway() override;
  void OnPurchaseProblem(bool hadBegun, const std::string& message) override;
  void onOfferSelected(SpecialOffer& card);
  void ShowRewardPopUp(const SpecialOffer& card);

  SpecialOfferVO chosen_;
};

}  // namespace HiddenObject
