#pragma once

#include "hidden-object/economy/stores/MoneyStore.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// A card with an offer of coins. The player buys them for money, or gets a few coins for watching an
// advertisement.
class CoinStoreItem : public StoreCard {
 public:
  size_t itemIDX = 0;  // index in Catalogue::coinOffers
  bool isWatchItem = false;
  FIELDS(itemIDX, isWatchItem)

  CoinStoreOfferVO offer;

 private:
  void OnCreate() override;
};

// The card of a bundle that contains coins, boosters and some hours of unlimited energy.
class CoinStoreItemBundle : public StoreCard {
 public:
  size_t bundleIDX = 0;  // index in Catalogue::bundleOffers
  bool IsSpecialOffer = false;
  FIELDS(bundleIDX, IsSpecialOffer)

  CoinStoreBundleOfferVO offer;

 private:
  void OnCreate() override;
};

// The store for coins and bundles. It closes after a purchase.
class CoinStore : public MoneyStore {
 private:
  void OnStart() override;
  void HideContents() override;
  void onOfferSelected(CoinStoreItem& item);
  void onOfferBundleSelected(CoinStoreItemBundle& item);
  void FlyCoinsToHud(const CoinStoreItem& item);
};

}  // namespace HiddenObject
