#include "hidden-object/economy/purchases/Catalogue.h"

#include <ranges>

#include "engine/base/Json.h"

namespace HiddenObject {

using Services::ProductDefinition;
using Services::ProductKind;

namespace {

Offer MakeOffer(const std::string& code) {
  return {Catalogue::storeIDPrefix + code};
}

SpecialOfferVO MakeSpecialOffer(const std::string& id, std::string name, int removeTimerFor, bool noAds) {
  return {MakeOffer("so_" + id), id, std::move(name), removeTimerFor, noAds};
}

// Calls `visit` for each offer. The products are sent to the app store in the same order.
void ForEachOffer(auto& catalogue, auto visit) {
  for (auto& offer : catalogue.specialBundles) visit(offer);
  for (auto& offer : catalogue.specialOffers) visit(offer);
  for (auto& offer : catalogue.coinOffers) visit(offer);
  for (auto& offer : catalogue.bundleOffers) visit(offer);
  for (auto& offer : catalogue.energyBundleOffers_dic | std::views::values) visit(offer);
}

ProductDefinition MakeDefinition(const Offer& offer, std::string title, const std::string& description) {
  return {offer.storeID, offer.storeID, ProductKind::Consumable, std::move(title),
          description + offer.storeID};
}

ProductDefinition DefinitionOf(const SpecialOfferVO& offer) {
  ProductDefinition definition = MakeDefinition(offer, "Special Offer", "This is special offer with ID");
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

  // After the name: levels without a time limit, whether advertisements are removed, coins, hours of
  // unlimited energy, boosters of each kind.
  specialBundles = {{MakeSpecialOffer("welcome", "Welcome Bundle", 10, true), 1500, 2, 3},
                    {MakeSpecialOffer("director", "Director's Bundle", 50, true), 12000, 24, 10},
                    {MakeSpecialOffer("zenmode", "Zen Mode", kUnlimitedLevels, true), 10000, 0, 10}};
  specialOffers = {MakeSpecialOffer("removetimer25", "Remove Timer", 25, false),
                   MakeSpecialOffer("removetimer100", "Remove Timer", 100, false),
                   MakeSpecialOffer("removetimer500", "Remove Timer", 500, false),
                   MakeSpecialOffer("removetimerunlimited", "Remove Timer", kUnlimitedLevels, false),
                   MakeSpecialOffer("removeads", "Remove Ads", 0, true),
                   MakeSpecialOffer("removeads_offer", "Remove Ads", 0, true)};

  for (const int coins : {1500, 3000, 7000})
    coinOffers.push_back({MakeOffer(fmt::format("c{}", coins)), coins});
  for (const int coins : {1500, 3000, 7000, 15000, 35000, 80000})
    coinOffers.push_back({MakeOffer(fmt::format("moc_{}", coins)), coins});

  // After the name: coins, hours of unlimited energy, boosters of each kind.
  bundleOffers = {{MakeOffer("b_1"), WELCOME_PACK, 5000, 4, 5, MEDIUM},
                  {MakeOffer("b_2"), JANITORS_PACK, 1500, 1, 3, SMALL},
                  {MakeOffer("b_3"), HISTORIANS_PACK, 3000, 2, 4, MEDIUM},
                  {MakeOffer("b_4"), EXHIBIT_DESIGNER, 7000, 4, 5, MEDIUM},
                  {MakeOffer("b_5"), ASSISTANT_DIRECTOR, 15000, 8, 7, BIG},
                  {MakeOffer("b_6"), DIRECTORS_PACK, 35000, 24, 12, BIG},
                  {MakeOffer("b_7"), MUSEUM_VAULT, 80000, 72, 20, HUGE}};

  energyBundleOffers_dic = {{SHORT, {MakeOffer("eb_0"), SHORT}}, {LONG, {MakeOffer("eb_1"), LONG}}};
}

const SpecialOfferVO& Catalogue::SpecialOfferOf(const std::string& packID) const {
  return FindOffer(specialOffers, packID);
}

const SpecialOfferBundleVO& Catalogue::SpecialBundleOf(const std::string& packID) const {
  return FindOffer(specialBundles, packID);
}

std::optional<Goods> Catalogue::GoodsOf(const std::string& productID) const {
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

void Catalogue::CopyPricesFrom(const std::vector<Services::Product>& products) {
  ForEachOffer(*this, [&]<class Kind>(Kind& offer) {
    const auto sold = std::ranges::find(products, offer.storeID, &Services::Product::platformId);
    if (sold == products.end()) return;
    offer.cost_cash = sold->localizedPrice;
    if (std::is_base_of_v<SpecialOfferVO, Kind>) specialOfferPricesDic_[offer.storeID] = offer.cost_cash;
  });
}

std::string Catalogue::getSpecialOfferPrice(const std::string& packID) const {
  if (specialOfferPricesDic_.empty()) return kNoPricesYet;
  const auto found = specialOfferPricesDic_.find(MakeOffer("so_" + packID).storeID);
  return found != specialOfferPricesDic_.end() ? found->second : "";
}

}  // namespace HiddenObject
