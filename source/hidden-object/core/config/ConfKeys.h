#pragma once

#include <array>
#include <variant>

namespace HiddenObject {

// A value of the configuration, with the range in which the game works correctly.
template <class T>
struct ConfKey {
  const char* name;
  T least, most;
  T fallback;  // the default if the configuration doesn't contain the value
};

// Each KEY has these arguments: the type, the name in config.json, the minimum, the maximum and the default.
// clang-format off
#define HIDDEN_OBJECT_CONF_KEYS(KEY) \
  /* Levels at which tutorials appear and features become available. With -1, tutorials and offers never \
     appear, and features are available from the start. */ \
  KEY(int, baseMechanicsTutorial, -1, 100000, 0) \
  KEY(int, hintTutorial, -1, 100000, 1) \
  KEY(int, keysTutorial, -1, 100000, 4) \
  KEY(int, flashlightTutorial, -1, 100000, 7) \
  KEY(int, scannerTutorial, -1, 100000, 9) \
  KEY(int, bonusBarTutorial, -1, 100000, 2) \
  KEY(int, maxBonusTutorial, -1, 100000, 5) \
  KEY(int, watchAdTutorial, -1, 100000, 6) \
  KEY(int, timeDisplayTutorial, -1, 100000, 3) \
  KEY(int, enableBoosterPickerAfterLevel, -1, 100000, 22) \
  KEY(int, guaranteedStarsTilLevel, -1, 100000, 3) \
  KEY(int, showQuestsAfterLevel, -1, 100000, 5) \
  KEY(int, showChallengesAfterLevel, -1, 100000, 16) \
  KEY(int, showFeedbackFormLevel, -1, 100000, 30) \
  KEY(int, showNoAdOfferAfterLevel, -1, 100000, 8) \
  /* Initial balances of a new player */ \
  KEY(int, coinBalanceAtStart, 0, 1000000, 200) \
  KEY(int, numHints, 0, 999, 5) \
  KEY(int, numOfScannerPowerUps, 0, 999, 3) \
  KEY(int, numTimes, 0, 999, 3) \
  KEY(int, numOfPinbals, 0, 999, 3) \
  KEY(int, numOfXrays, 0, 999, 3) \
  KEY(int, numOfFlashLights, 0, 999, 3) \
  KEY(int, numOfKeys, 0, 999, 3) \
  KEY(int, maxBonusCount, 0, 999, 6) \
  /* Energy */ \
  KEY(int, energyAtStart, 1, 100000, 100) \
  KEY(int, energyCost_toPlayScene, 0, 100000, 5) \
  KEY(int, energyRenewAfterMinutes, 0, 10000, 5) \
  /* Items to find, time limit and penalties */ \
  KEY(int, numOfItemsPerGame, 1, 200, 12) \
  KEY(int, numOfIMGGameItems, 1, 12, 6) \
  KEY(int, numOfTextItems, 1, 12, 6) \
  KEY(int, numShadowItems, 1, 12, 6) \
  KEY(int, numAltCurrItems, 0, 200, 3) \
  KEY(int, nuOfHuntObjects, 1, 200, 12) \
  KEY(int, timePenaltyClickTreshold, 0, 1000, 3) \
  KEY(int, flipAfterSeconds, 0, 3600, 40) \
  KEY(float, minutesPerLevel_MIRROR, 0.05f, 60, 1) \
  KEY(float, minutesPerLevel_SWITCH, 0.05f, 60, 1) \
  KEY(int, costOfTimeExtension, 0, 1000000, 50) \
  KEY(bool, showIntroDialog, false, true, false) \
  /* Points and coins */ \
  KEY(int, normalScoreIncrement, 1, 100000, 500) \
  KEY(int, shadowScoreIncrement, 1, 100000, 700) \
  KEY(int, textScoreIncrement, 1, 100000, 800) \
  KEY(int, multiplierBonusDuration, 1, 600, 5) \
  KEY(int, comboBonusMultiplier, 0, 100000, 50) \
  KEY(int, timeBonusMultiplier, 0, 10000, 5) \
  KEY(int, pointsToReachNextLevel, 1, 100000000, 6000) \
  KEY(int, points2coinsDivideBy, 1, 1000000, 500) \
  KEY(bool, swapLevelCompleteButton, false, true, false) \
  /* Boosters. Durations are in seconds. */ \
  KEY(int, hintDiabledDuration, 1, 600, 6) \
  KEY(int, speedOfScannerPowerUp, 1, 600, 6) \
  KEY(int, pinballPowerUpDuration, 1, 600, 6) \
  KEY(int, xRayPowerUpDuration, 1, 600, 8) \
  KEY(int, flashlightPowerUpDuration, 1, 600, 10) \
  KEY(int, enableClickingDuringFlashlight, 0, 1, 1) \
  KEY(int, numOfKeysItems, 1, 200, 3) \
  KEY(float, keysInterval, 0.05f, 60, 1) \
  KEY(float, boosterLongPressTime, 0.1f, 60, 2) \
  /* Advertisements */ \
  KEY(bool, intAdShow, false, true, false) \
  KEY(int, intAdShowAtLevel, -1, 100000, 8) \
  KEY(int, intAdShowFrequency, 1, 100000, 4) \
  /* Stores and gifts. Prices are in coins, discounts in percent. */ \
  KEY(int, boosterStore_base_price_hint, 1, 1000000, 40) \
  KEY(int, boosterStore_base_price_scanner, 1, 1000000, 80) \
  KEY(int, boosterStore_base_price_time, 1, 1000000, 50) \
  KEY(int, boosterStore_base_price_pinball, 1, 1000000, 70) \
  KEY(int, boosterStore_base_price_xray, 1, 1000000, 90) \
  KEY(int, boosterStore_base_price_flashlight, 1, 1000000, 70) \
  KEY(int, boosterStore_base_price_keys, 1, 1000000, 100) \
  KEY(int, boosterStore_base_price_maxBoost, 1, 1000000, 120) \
  KEY(int, boosterStore_3x_discount, 0, 99, 10) \
  KEY(int, boosterStore_5x_discount, 0, 99, 20) \
  KEY(int, boosterStore_10x_discount, 0, 99, 30) \
  KEY(int, pickBooster_unlock_time, 1, 1000000, 300) \
  KEY(int, pickBooster_unlock_pinbal, 1, 1000000, 500) \
  KEY(int, pickBooster_unlock_xray, 1, 1000000, 800) \
  KEY(int, energyPay_S, 1, 100000, 25) \
  KEY(int, energyPay_M, 1, 100000, 50) \
  KEY(int, energyPay_L, 1, 100000, 150) \
  KEY(int, energyPay_XL, 1, 100000, 400) \
  KEY(int, store_energy_cost_S, 1, 1000000, 100) \
  KEY(int, store_energy_cost_M, 1, 1000000, 220) \
  KEY(int, store_energy_cost_L, 1, 1000000, 500) \
  KEY(int, store_energy_cost_XL, 1, 1000000, 1200) \
  KEY(float, energy_UnlimitedHoursDurationShort, 0.01f, 10000, 3) \
  KEY(float, energy_UnlimitedHoursDurationLong, 0.01f, 10000, 24) \
  KEY(int, coinsStore_watchAd_gain_coins, 1, 1000000, 30) \
  KEY(int, facebookLoginCoinReward, 0, 1000000, 200)
// clang-format on

// The keys of the configuration's values. To read a value, call ConfApi::Instance().Get(Conf::numHints).
namespace Conf {

#define KEY(Kind, name, least, most, fallback) \
  inline constexpr ConfKey<Kind> name{#name, least, most, fallback};
HIDDEN_OBJECT_CONF_KEYS(KEY)
#undef KEY

using AnyKey = std::variant<ConfKey<int>, ConfKey<float>, ConfKey<bool>>;
#define KEY(Kind, name, ...) AnyKey{name},
inline constexpr std::array kAll{HIDDEN_OBJECT_CONF_KEYS(KEY)};
#undef KEY

}  // namespace Conf
}  // namespace HiddenObject
