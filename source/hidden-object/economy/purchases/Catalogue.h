#pragma once

#include <array>
#include <map>
#include <optional>
#include <vector>

#include "hidden-object/core/state/PowerUpType.h"
#include "hidden-object/economy/purchases/Offers.h"
#include "services/store/Billing.h"

namespace HiddenObject {

// All products that are sold for real money, with their contents and prices.
class Catalogue {
 public:
  static constexpr char storeIDPrefix[] = "vantorel.quorvane.";
  static constexpr std::array includedPowerUpTypes{PowerUpType::HINT, PowerUpType::KEYS, PowerUpType::SCANNER,
                                                   PowerUpType::FLASHLIGHT, PowerUpType::MAXBONUS};
  static constexpr int kUnlimitedLevels = 100000;
  static constexpr char kNoPricesYet[] = "-1.0";

  Catalogue();

  std::vector<SpecialOfferBundleVO> specialBundles;
  std::vector<SpecialOfferVO> specialOffers;
  std::vector<CoinStoreOfferVO> coinOffers;
  std::vector<CoinStoreBundleOfferVO> bundleOffers;
  std::map<UnlimitedEnergyDuration, EnergyBundleOfferVO> energyBundleOffers_dic;

  // GetSpecialOffer and GetSpecialBundle throw std::out_of_range if there is no offer with this id.
  const SpecialOfferVO& GetSpecialOffer(const std::string& offerId) const;
  const SpecialOfferBundleVO& GetSpecialBundle(const std::string& bundleId) const;
  std::optional<Goods> GoodsInProduct(const std::string& productID) const;

  std::vector<Services::ProductDefinition> Definitions() const;
  void CopyPricesFrom(const std::vector<Services::Product>& products);
  // Returns the price as text, kNoPricesYet if the app store has not sent the prices yet, or an empty text if
  // it doesn't sell this offer.
  std::string getSpecialOfferPrice(const std::string& packID) const;

 private:
  std::map<std::string, std::string> specialOfferPricesDic_;  // by product id
};

}  // namespace HiddenObject
