#pragma once

#include <map>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Shared.h"
#include "services/store/AppStoreUpdates.h"
#include "services/store/PackDelivery.h"

namespace Services {

// The settings of the local stand-ins for external services. They are read from content/services.json. A file
// services.json in the data folder can replace single values. Tests change the settings directly, for example
// LocalSettings::Current().online = false.
struct LocalSettings {
  enum class AdTrouble { None, FailsToLoad, FailsToDisplay };
  enum class BillingTrouble { None, PaymentsOff, Refuses, AnswersAtNextStart };

  static LocalSettings& Current() { return Engine::Shared<LocalSettings>(); }
  LocalSettings();

  // If false, all requests that would need a network fail.
  bool online = true;
  std::map<std::string, std::string> remoteConfig;

  double rewardedAdSeconds = 5, interstitialSeconds = 3;
  // The time between the end of an advertisement and the moment when the next one is loaded.
  double adReloadSeconds = 1;
  AdTrouble adTrouble = AdTrouble::None;
  bool adsNeedConsent = false;  // the main menu asks for consent until the player has answered

  // In US dollars, by the platformId of the product. The store sells only these products.
  std::map<std::string, double> prices;
  BillingTrouble billingTrouble = BillingTrouble::None;

  int storeVersionCode = 0;  // the game version that the store offers as an update, or 0
  // The result when the player installs an update. By default it is an error, because the simulated app store
  // can't install anything.
  UpdateError updateResult = UpdateError::InstallFailed;
  std::string storeWebSite;

  double packBytesPerSecond = 20e6;
  PackError packError = PackError::NoError;  // unless it is NoError, requests for asset packs fail with it
  bool packDeliveryAnswers = true;
  bool onMobileData = false;  // asset packs are downloaded only after the player has agreed

  bool notificationsNeedPermission = false;
  int memoryMegabytes = 0;  // 0: the real memory of this machine

  FIELDS(online, remoteConfig, rewardedAdSeconds, interstitialSeconds, adReloadSeconds, adTrouble,
         adsNeedConsent, prices, billingTrouble, storeVersionCode, updateResult, storeWebSite,
         packBytesPerSecond, packError, packDeliveryAnswers, onMobileData, notificationsNeedPermission,
         memoryMegabytes)
};

ENUM_NAMES(LocalSettings::AdTrouble, None, FailsToLoad, FailsToDisplay)
ENUM_NAMES(LocalSettings::BillingTrouble, None, PaymentsOff, Refuses, AnswersAtNextStart)

inline constexpr char kOffline[] = "There is no connection";

}  // namespace Services
