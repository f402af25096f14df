/*
 * Describes the boosters that the stores sell and calculates the offers for them. SaleInfoOf is
 * the central table of texts, base prices and locks; BoosterPicker and BoosterStore read from it,
 * and BoosterOffersFor derives its prices from it. Prices are stored as configuration keys, so
 * their values are looked up only when they are needed.
 */
#include "hidden-object/economy/stores/BoosterOffers.h"

#include "hidden-object/core/player/Rewards.h"

namespace HiddenObject {

using Vantorel::RenovationGame::UserDataVO;

const BoosterSaleInfo& SaleInfoOf(PowerUpType boosterType) {
  using enum PowerUpType;
  const BoosterLock lockOfTimeBooster{.unlockedMember = &UserDataVO::TimeUnlocked,
                                      .price = Conf::pickBooster_unlock_time};
  const BoosterLock lockOfXRayBooster{.unlockedMember = &UserDataVO::XrayUnLocked,
                                      .price = Conf::pickBooster_unlock_xray};
  const BoosterLock lockOfPinballBooster{.unlockedMember = &UserDataVO::PinballUnLocked,
                                         .price = Conf::pickBooster_unlock_pinbal};
  // Built on the first call and kept until the program ends, so callers may hold on to the
  // returned reference. An entry without a third value has no lock and needs no unlocking.
  static const std::map<PowerUpType, BoosterSaleInfo> saleInfos{
      {HINT, {{"Hint", "Instantly highlight 1 object from the tray"}, Conf::boosterStore_base_price_hint}},
      {KEYS, {{"Keys", "Instantly find 3 objects from the tray"}, Conf::boosterStore_base_price_keys}},
      {TIME,
       {{"Time", "Get 30 more seconds to find objects"},
        Conf::boosterStore_base_price_time,
        lockOfTimeBooster}},
      {XRAY,
       {{"X-Ray", "Reveal hidden objects with X-Ray vision"},
        Conf::boosterStore_base_price_xray,
        lockOfXRayBooster}},
      {PINBALL,
       {{"Pinball", "Shake the scene to highlight hidden objects"},
        Conf::boosterStore_base_price_pinball,
        lockOfPinballBooster}},
      {SCANNER,
       {{"Scanner", "Scan the scene to highlight hidden objects"}, Conf::boosterStore_base_price_scanner}},
      {FLASHLIGHT,
       {{"Flashlight", "Highlight hidden objects in the dark"}, Conf::boosterStore_base_price_flashlight}},
      {MAXBONUS,
       {{"Maximum Bonus", "Start the level with max bonus meter!"}, Conf::boosterStore_base_price_maxBoost}}};
  return saleInfos.at(boosterType);
}

std::string PictureNameOf(PowerUpType type) {
  // Uses the icon of the matching reward kind, so there is no second list of sprite names to
  // maintain here.
  return GetRewardKind(BoosterReward(type, 1).type).icon;
}

std::array<BoosterOffer, 4> BoosterOffersFor(PowerUpType boosterType, const ConfApi& configuration) {
  const int priceOfOne = configuration.Get(SaleInfoOf(boosterType).basePrice);
  const auto makePack = [&](int amount, const ConfKey<int>& discountKey) {
    const int discount = configuration.Get(discountKey);
    const float price = static_cast<float>(priceOfOne * amount) * static_cast<float>(100 - discount) / 100;
    // For example, 3 boosters at 25 coins with a 10 percent discount cost 75 * 90 / 100 = 67.5,
    // rounded to 68. By default, nearbyint rounds halves to the even number, so 62.5 becomes 62.
    // The minimum of 1 keeps a pack from being free, even at a discount of 100 percent.
    return BoosterOffer{amount, std::max(1, static_cast<int>(std::nearbyint(price))), discount};
  };
  const BoosterOffer one{1, priceOfOne};
  const BoosterOffer three = makePack(3, Conf::boosterStore_3x_discount);
  const BoosterOffer five = makePack(5, Conf::boosterStore_5x_discount);
  const bool isOnlyForCoins = boosterType == PowerUpType::SCANNER || boosterType == PowerUpType::XRAY;
  // These types have a pack of ten in place of the advertisement, so the array has four offers in
  // both cases.
  if (isOnlyForCoins) return {one, three, five, makePack(10, Conf::boosterStore_10x_discount)};
  const BoosterOffer oneForWatchingAd{.isForWatchingAd = true};
  return {one, oneForWatchingAd, three, five};
}

}  // namespace HiddenObject
