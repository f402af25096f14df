/*
 * Checks prices on both sides: what booster packs cost in coins, computed from settings, and which
 * products the store sells for money. The first test writes a base price and discounts into the
 * shared ConfApi instance and reads back the offers. The second compares a fresh Catalogue with
 * the prices in the local settings, in both directions.
 */
#include <gmock/gmock.h>

#include "hidden-object/economy/purchases/Catalogue.h"
#include "hidden-object/economy/stores/BoosterOffers.h"
#include "services/local/LocalSettings.h"
#include "support/TestWorld.h"

namespace HiddenObject {
namespace {

using namespace testing;

struct Prices : Test, TestWorld {
  Prices() { UseRealGameContent(); }
};

TEST_F(Prices, PacksAreDiscountedAndRoundedToEvenAndNeverFree) {
  const struct {
    int basePrice, discount;
    std::vector<int> expectedCosts;
  } cases[]{{40, 12, {40, 106, 176, 352}}, {25, 10, {25, 68, 112, 225}}, {-1, 99, {1, 1, 1, 1}}};
  ConfApi& conf = ConfApi::Instance();
  for (const auto& [basePrice, discount, expectedCosts] : cases) {
    conf.Set(Conf::boosterStore_base_price_scanner, basePrice);
    for (const auto& key :
         {Conf::boosterStore_3x_discount, Conf::boosterStore_5x_discount, Conf::boosterStore_10x_discount})
      conf.Set(key, discount);
    std::vector<int> found;
    for (const BoosterOffer& offer : BoosterOffersFor(PowerUpType::SCANNER, conf))
      found.push_back(offer.cost);
    EXPECT_EQ(found, expectedCosts) << basePrice;
  }
}

TEST_F(Prices, TheLocalStoreSellsExactlyTheProductsOfTheCatalogue) {
  Catalogue catalogue;
  std::vector<std::string> defined, lasting, sold;
  for (const auto& product : catalogue.Definitions()) {
    defined.push_back(product.id);
    if (product.kind == Services::ProductKind::NonConsumable)
      lasting.push_back(product.id.substr(std::strlen(Catalogue::storeIDPrefix)));
  }
  for (const auto& [id, price] : Services::LocalSettings::Current().prices) sold.push_back(id);
  EXPECT_THAT(defined, UnorderedElementsAreArray(sold));
  // Unlike the check above, this one also fixes the order of the definitions.
  EXPECT_THAT(lasting, ElementsAre("so_welcome", "so_director", "so_zenmode", "so_removetimerunlimited",
                                   "so_removeads", "so_removeads_offer"));

  EXPECT_EQ(catalogue.getSpecialOfferPrice("removeads"), "-1.0");
  catalogue.CopyPricesFrom({{{.platformId = "vantorel.quorvane.so_removeads"}, 5, "EUR", "5 €"}});
  EXPECT_EQ(catalogue.getSpecialOfferPrice("removeads"), "5 €");
  // A product that was not among the copied prices yields an empty string.
  EXPECT_EQ(catalogue.getSpecialOfferPrice("welcome"), "");
}

}  // namespace
}  // namespace HiddenObject
