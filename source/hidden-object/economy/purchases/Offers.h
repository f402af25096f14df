#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace HiddenObject {

// All that a purchase brings.
struct Goods {
  int coins = 0;
  int boosters = 0;  // of each kind that bundles include
  float unlimitedHours = 0;
  int levelsWithoutTimer = 0;
  bool noAds = false;
  bool zenMode = false;  // unlimited energy for good

  bool operator==(const Goods&) const = default;
};

// Something that is sold for real money.
struct Offer {
  std::string storeID;
  std::string cost_cash;  // as the store writes it; empty until it has answered
};

struct CoinStoreOfferVO : Offer {
  int gain_coins = 0;

  Goods Contents() const { return {.coins = gain_coins}; }
};

enum class CoinStoreBundleName {
  WELCOME_PACK,
  JANITORS_PACK,
  HISTORIANS_PACK,
  EXHIBIT_DESIGNER,
  ASSISTANT_DIRECTOR,
  DIRECTORS_PACK,
  MUSEUM_VAULT
};
ENUM_NAMES(CoinStoreBundleName, WELCOME_PACK, JANITORS_PACK, HISTORIANS_PACK, EXHIBIT_DESIGNER,
           ASSISTANT_DIRECTOR, DIRECTORS_PACK, MUSEUM_VAULT)

// In English, to be translated.
std::string ToStr(CoinStoreBundleName name);

struct CoinStoreBundleOfferVO : Offer {
  enum class RewardGFX { SMALL, MEDIUM, BIG, HUGE };

  CoinStoreBundleName name{};
  int gain_coins = 0;
  int duration = 0;    // hours of unlimited energy
  int multiplier = 0;  // how many of each booster
  RewardGFX rewardGfx{};

  Goods Contents() const { return {gain_coins, multiplier, static_cast<float>(duration)}; }
};

enum class UnlimitedEnergyDuration { SHORT, LONG };

struct EnergyBundleOfferVO : Offer {
  UnlimitedEnergyDuration unlimitedEnergyDuration{};

  // From the configuration.
  float hoursGain() const;
  Goods Contents() const { return {.unlimitedHours = hoursGain()}; }
};

struct SpecialOfferVO : Offer {
  std::string id;    // the product's code without "so_"
  std::string name;  // English
  int removeTimerFor = 0;
  bool noAds = false;

  Goods Contents() const { return {.levelsWithoutTimer = removeTimerFor, .noAds = noAds}; }
};

struct SpecialOfferBundleVO : SpecialOfferVO {
  int coinsAmount = 0;
  float unlimitedEnergyFor = 0;  // hours
  int boosterMultiplier = 0;

  Goods Contents() const {
    return {coinsAmount, boosterMultiplier, unlimitedEnergyFor, removeTimerFor, noAds, id == "zenmode"};
  }
};

}  // namespace HiddenObject
