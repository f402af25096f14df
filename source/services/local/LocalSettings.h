#pragma once

#include <map>
#include <string>

#include "engine/base/Fields.h"
#include "engine/scene/Shared.h"
#include "services/store/PackDelivery.h"
#include "services/store/StoreUpdates.h"

namespace Services {

// What the outside world is like on this machine. Read from content/services.json, and then from a
// services.json in the data folder, which need only name what differs. Tests change it:
// LocalSettings::Current().online = false.
struct LocalSettings {
  enum class AdTrouble { None, FailsToLoad, FailsToDisplay };
  enum class BillingTrouble { None, PaymentsOff, Refuses, AnswersAtNextStart };

  static LocalSettings& Current() { return Engine::Shared<LocalSettings>(); }
  LocalSettings();

  // Otherwise whatever would need the network fails.
  bool online = true;
  std::map<std::string, std::string> remoteConfig;

  double rewardedAdSeconds = 5, interstitialSeconds = 3;
  double adReloadSeconds = 1;  // from the end of one until the next is ready
  AdTrouble adTrouble = AdTrouble::None;
  bool adsNeedConsent = false;  // the menu then asks, until the player has answered

  std::map<std::string, double> prices;  // in US dollars, by product id; there are no other products
  BillingTrouble billingTrouble = BillingTrouble::None;

  int storeVersionCode = 0;                               // of the version that the store offers; 0 for none
  UpdateError updateResult = UpdateError::InstallFailed;  // this store has nothing to install
  std::string storeWebSite;

  double packBytesPerSecond = 20e6;
  PackError packError = PackError::NoError;  // with which the store refuses every pack
  bool packDeliveryAnswers = true;
  bool onMobileData = false;  // packs then wait for the player's consent

  bool notificationsNeedPermission = false;
  int memoryMegabytes = 0;  // 0 for what this machine has

  FIELDS(online, remoteConfig, rewardedAdSeconds, interstitialSeconds, adReloadSeconds, adTrouble,
         adsNeedConsent, prices, billingTrouble, storeVersionCode, updateResult, storeWebSite,
         packBytesPerSecond, packError, packDeliveryAnswers, onMobileData, notificationsNeedPermission,
         memoryMegabytes)
};

ENUM_NAMES(LocalSettings::AdTrouble, None, FailsToLoad, FailsToDisplay)
ENUM_NAMES(LocalSettings::BillingTrouble, None, PaymentsOff, Refuses, AnswersAtNextStart)

inline constexpr char kOffline[] = "There is no connection";

}  // namespace Services
