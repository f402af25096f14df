#pragma once

#include "hidden-object/economy/stores/MoneyStore.h"
#include "hidden-object/economy/stores/StoreCard.h"

namespace HiddenObject {

// Coins for money, or a few for an advertisement.
class CoinStoreItem : public StoreCard {
 public:
  size_t itemIDX = 0;  // among the catalogue's coin offers
  bool isWatchItem = false;
  FIELDS(itemIDX, isWatchItem)

  CoinStoreOfferVO offer;

 private:
  void OnCreate() override;
};

// Coins, boosters and hours of unlimited energy together.
class CoinStoreItemBundle : public StoreCard {
 public:
  size_t bundleIDX = 0;  // among the catalogue's bundles
  bool IsSpecialOffer = false;
  FIELDS(bundleIDX, IsSpecialOffer)

  CoinStoreBundleOfferVO offer;

 private:
  void OnCreate() override;
};

// Sells coins and bundles, and closes after a purchase.
class CoinStore : public MoneyStore {
 private:
  void OnStart() override;
  void PutAway() override;
  void onOfferSelected(CoinStoreItem& item);
  void onOfferBundleSelected(CoinStoreItemBundle& item);
  void ShowCoinsComing(const CoinStoreItem& item);
};

}  // namespace HiddenObject
