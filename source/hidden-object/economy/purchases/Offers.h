#pragma once

#include <string>

#include "engine/base/Fields.h"

namespace HiddenObject {

// The contents of a purchase.
struct Goods {
  int coins = 0;
  int boosters = 0;  // of each kind in Catalogue::includedPowerUpTypes
  float unlimitedHours = 0;
  int levelsWithoutTimer = 0;
  bool noAds = false;
  bool zenMode = false;  // permanent unlimited energy

  bool operator==(const Goods&) const = default;
};

// A product that is sold for real money.
struct Offer {
  std::string storeID;
  std::string cost_cash;  // the price as text from the app store; empty until the store has answered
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

// Returns the English name. The caller must translate it.
std::string ToStr(CoinStoreBundleName name);

struct CoinStoreBundleOfferVO : Offer {
  enum class RewardGFX { SMALL, MEDIUM, BIG, HUGE };

  CoinStoreBundleName name{};
  int gain_coins = 0;
  int duration = 0;    // hours of unlimited energy
  int multiplier = 0;  // number of boosters of each kind
  RewardGFX rewardGfx{};

  Goods Contents() const { return {gain_coins, multiplier, static_cast<float>(duration)}; }
};

enum class UnlimitedEnergyDuration { SHORT, LONG };

struct EnergyBundleOfferVO : Offer {
  UnlimitedEnergyDuration unlimitedEnergyDuration{};

  // Returns the hours of unlimited energy, which are set in the configuration.
  float hoursGain() const;
  Goods Contents() const { return {.unlimitedHours = hoursGain()}; }
};

struct SpecialOfferVO : Offer {
  std::string id;    // for example "removeads" for the product "vantorel.quorvane.so_removeads"
  std::string name;  // in English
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
