/*
 * Builds the list of products for real money and answers questions about it by product id or offer
 * id. The constructor fills five collections with contents but without prices. Definitions turns
 * them into descriptions for the billing service, and CopyPricesFrom later writes the prices of
 * the returned products into the same offers. GoodsInProduct leads back from a product id to its
 * contents. These three visit the collections through ForEachOffer, so a new collection must be
 * added there too.
 */
#include "hidden-object/economy/purchases/Catalogue.h"

#include <ranges>

#include "engine/base/Json.h"

namespace HiddenObject {

using Services::ProductDefinition;
using Services::ProductKind;

namespace {

// Sets only the product id, which is storeIDPrefix followed by the code. The price comes later,
// from CopyPricesFrom.
Offer MakeOffer(const std::string& code) {
  return {Catalogue::storeIDPrefix + code};
}

// The product code is the offer's id with "so_" in front, so "removeads" becomes "so_removeads".
// getSpecialOfferPrice builds the same code, and the two must stay alike. Coins, boosters and
// hours in the contents are ignored here; only MakeSpecialBundle uses them.
SpecialOfferVO MakeSpecialOffer(const std::string& id, std::string name, const Goods& contents) {
  return {MakeOffer("so_" + id), id, std::move(name), contents.levelsWithoutTimer, contents.noAds};
}

SpecialOfferBundleVO MakeSpecialBundle(const std::string& id, std::string name, const Goods& contents) {
  return {MakeSpecialOffer(id, std::move(name), contents), contents.coins, contents.unlimitedHours,
          contents.boosters};
}

CoinStoreBundleOfferVO MakeCoinBundle(const std::string& code, CoinStoreBundleName name,
                                      const Goods& contents, CoinStoreBundleOfferVO::RewardGFX picture) {
  // The cast drops any fraction of an hour, so these bundles should be defined in whole hours.
  const int hoursOfUnlimitedEnergy = static_cast<int>(contents.unlimitedHours);
  return {MakeOffer(code), name, contents.coins, hoursOfUnlimitedEnergy, contents.boosters, picture};
}

// The catalogue may be const or not, and visit gets its offers accordingly: CopyPricesFrom changes
// them, the other callers only read. The visitor must accept all the offer types, because each
// collection has its own.
void ForEachOffer(auto& catalogue, auto visit) {
  for (auto& offer : catalogue.specialBundles) visit(offer);
  for (auto& offer : catalogue.specialOffers) visit(offer);
  for (auto& offer : catalogue.coinOffers) visit(offer);
  for (auto& offer : catalogue.bundleOffers) visit(offer);
  for (auto& offer : catalogue.energyBundleOffers_dic | std::views::values) visit(offer);
}

// Products are consumable, meaning they can be bought again, unless the caller changes the kind.
// The product id is appended to the description directly, so any space between them must come from
// the caller.
ProductDefinition MakeDefinition(const Offer& offer, std::string title, const std::string& description) {
  return {offer.storeID, offer.storeID, ProductKind::Consumable, std::move(title),
          description + offer.storeID};
}

ProductDefinition DefinitionOf(const SpecialOfferVO& offer) {
  ProductDefinition definition = MakeDefinition(offer, "Special Offer", "This is special offer with ID");
  // What lasts for good is bought once: no advertisements, or no timer on any level. So
  // "removetimer25" stays consumable, while "removetimerunlimited" and "removeads" don't. The
  // special bundles all include noAds and so become non-consumable too.
  if (offer.noAds || offer.removeTimerFor == Catalogue::kUnlimitedLevels)
    definition.kind = ProductKind::NonConsumable;
  return definition;
}

ProductDefinition DefinitionOf(const CoinStoreOfferVO& offer) {
  return MakeDefinition(offer, "Coin Offer",
                        fmt::format("This is Coin offer for {} coins, with ID: ", offer.gain_coins));
}

ProductDefinition DefinitionOf(const CoinStoreBundleOfferVO& offer) {
  return MakeDefinition(offer, "Bundle Offer",
                        fmt::format("This is Bundle offer: {} with ID: ", Engine::EnumText(offer.name)));
}

ProductDefinition DefinitionOf(const EnergyBundleOfferVO& offer) {
  return MakeDefinition(offer, "Energy Bundle Offer",
                        fmt::format("This is Bundle offer: {}h,  with ID: ", offer.hoursGain()));
}

// Searches by the short id, not by the product id. The result refers to an element of the vector,
// so it is valid only until the vector is changed.
template <class Special>
const Special& FindOffer(const std::vector<Special>& offers, const std::string& packID) {
  const auto found = std::ranges::find(offers, packID, &Special::id);
  if (found == offers.end()) throw std::out_of_range("There is no special offer " + packID);
  return *found;
}

}  // namespace

Catalogue::Catalogue() {
  using enum CoinStoreBundleName;
  using enum CoinStoreBundleOfferVO::RewardGFX;
  using enum UnlimitedEnergyDuration;

  specialBundles = {
      MakeSpecialBundle(
          "welcome", "Welcome Bundle",
          {.coins = 1500, .boosters = 3, .unlimitedHours = 2, .levelsWithoutTimer = 10, .noAds = true}),
      MakeSpecialBundle(
          "director", "Director's Bundle",
          {.coins = 12000, .boosters = 10, .unlimitedHours = 24, .levelsWithoutTimer = 50, .noAds = true}),
      MakeSpecialBundle(
          "zenmode", "Zen Mode",
          {.coins = 10000, .boosters = 10, .levelsWithoutTimer = kUnlimitedLevels, .noAds = true})};
  // The last two offers have the same contents but different ids, so they are separate products
  // with separate prices.
  specialOffers = {
      MakeSpecialOffer("removetimer25", "Remove Timer", {.levelsWithoutTimer = 25}),
      MakeSpecialOffer("removetimer100", "Remove Timer", {.levelsWithoutTimer = 100}),
      MakeSpecialOffer("removetimer500", "Remove Timer", {.levelsWithoutTimer = 500}),
      MakeSpecialOffer("removetimerunlimited", "Remove Timer", {.levelsWithoutTimer = kUnlimitedLevels}),
      MakeSpecialOffer("removeads", "Remove Ads", {.noAds = true}),
      MakeSpecialOffer("removeads_offer", "Remove Ads", {.noAds = true})};

  // The number of coins is part of the product code: "c" and 1500 give "c1500", "moc_" and 1500
  // give "moc_1500". The prefix keeps two offers with the same coins apart. Changing an amount
  // therefore also changes the product id.
  const auto addCoinOffer = [this](const char* productCodePrefix, int coins) {
    coinOffers.push_back({MakeOffer(productCodePrefix + std::to_string(coins)), coins});
  };
  for (const int coins : {1500, 3000, 7000}) addCoinOffer("c", coins);
  for (const int coins : {1500, 3000, 7000, 15000, 35000, 80000}) addCoinOffer("moc_", coins);

  bundleOffers = {
      MakeCoinBundle("b_1", WELCOME_PACK, {.coins = 5000, .boosters = 5, .unlimitedHours = 4}, MEDIUM),
      MakeCoinBundle("b_2", JANITORS_PACK, {.coins = 1500, .boosters = 3, .unlimitedHours = 1}, SMALL),
      MakeCoinBundle("b_3", HISTORIANS_PACK, {.coins = 3000, .boosters = 4, .unlimitedHours = 2}, MEDIUM),
      MakeCoinBundle("b_4", EXHIBIT_DESIGNER, {.coins = 7000, .boosters = 5, .unlimitedHours = 4}, MEDIUM),
      MakeCoinBundle("b_5", ASSISTANT_DIRECTOR, {.coins = 15000, .boosters = 7, .unlimitedHours = 8}, BIG),
      MakeCoinBundle("b_6", DIRECTORS_PACK, {.coins = 35000, .boosters = 12, .unlimitedHours = 24}, BIG),
      MakeCoinBundle("b_7", MUSEUM_VAULT, {.coins = 80000, .boosters = 20, .unlimitedHours = 72}, HUGE)};

  // The duration is given twice, as the key and inside the offer, and both must agree.
  energyBundleOffers_dic = {{SHORT, {MakeOffer("eb_0"), SHORT}}, {LONG, {MakeOffer("eb_1"), LONG}}};
}

const SpecialOfferVO& Catalogue::GetSpecialOffer(const std::string& offerId) const {
  return FindOffer(specialOffers, offerId);
}

const SpecialOfferBundleVO& Catalogue::GetSpecialBundle(const std::string& bundleId) const {
  return FindOffer(specialBundles, bundleId);
}

// Takes the full product id, with the prefix, and gives an empty result for an unknown one. The
// search doesn't stop at a match, so if two offers had the same id, the last one visited would
// count.
std::optional<Goods> Catalogue::GoodsInProduct(const std::string& productID) const {
  std::optional<Goods> goods;
  ForEachOffer(*this, [&](const auto& offer) {
    if (offer.storeID == productID) goods = offer.Contents();
  });
  return goods;
}

std::vector<ProductDefinition> Catalogue::Definitions() const {
  std::vector<ProductDefinition> definitions;
  ForEachOffer(*this, [&](const auto& offer) { definitions.push_back(DefinitionOf(offer)); });
  return definitions;
}

// Looks up each offer among the products by its id. An offer that isn't found keeps the price it
// had, so a partial list doesn't erase earlier prices.
void Catalogue::CopyPricesFrom(const std::vector<Services::Product>& products) {
  ForEachOffer(*this, [&]<class Kind>(Kind& offer) {
    const auto sold = std::ranges::find(products, offer.storeID, &Services::Product::platformId);
    if (sold == products.end()) return;
    offer.cost_cash = sold->localizedPrice;
    // True for special offers and for special bundles, so getSpecialOfferPrice can answer for
    // both. Coin and energy offers keep their price only in the offer itself.
    if (std::is_base_of_v<SpecialOfferVO, Kind>) specialOfferPricesDic_[offer.storeID] = offer.cost_cash;
  });
}

// Takes the short id, such as "welcome", and rebuilds the product id from it. The empty map stands
// for missing prices, so kNoPricesYet is also returned when prices have arrived for coin offers
// but for no special offer.
std::string Catalogue::getSpecialOfferPrice(const std::string& packID) const {
  if (specialOfferPricesDic_.empty()) return kNoPricesYet;
  const auto found = specialOfferPricesDic_.find(MakeOffer("so_" + packID).storeID);
  return found != specialOfferPricesDic_.end() ? found->second : "";
}

}  // namespace HiddenObject
