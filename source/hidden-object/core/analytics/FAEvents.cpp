// The names and parameters of the analytics events that FA sends to the cloud and to the museum.

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/EventBlocks.h"
#include "hidden-object/core/analytics/FA.h"
#include "services/reports/Analytics.h"

namespace HiddenObject {

using namespace EventBlocks;
using namespace Vantorel::RenovationGame;
using Engine::EnumText;
using Services::Analytics;
using Text = FA::Text;

namespace {

constexpr const char *kContent = Analytics::ParameterContent, *kQuantity = Analytics::ParameterQuantity,
                     *kCurrency = Analytics::ParameterVirtualCurrencyName,
                     *kItem = Analytics::EventSelectItem;

void Log(Text name, const Parameters& parameters) {
  Engine::Shared<Analytics>().LogEvent(name, parameters);
}

// Sends an event to the cloud. The event's own parameters are placed between the level and the balances, and
// `last` at the end.
void Cloud(Text name, const Parameters& own = {}, const Parameters& last = {}) {
  Log(name, getLevelParams() + own + getCurrencyInfos() + last);
}

void CloudWithoutMode(Text name, const Parameters& own = {}, const Parameters& last = {}) {
  Log(name, getShortLevelParams() + own + getCurrencyInfos() + last);
}

void Museum(Text name, const Parameters& own = {}) {
  AnalyticsParameters converted;
  for (const Parameter& parameter : getStandardAnalyticsParameters() + own) {
    std::visit([&](const auto& value) { converted.emplace_back(parameter.name, value); }, parameter.value);
  }
  RenovationGameApi::Services().LogEventWithParameters(name, std::move(converted));
}

Parameters ResultOf(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                    float timeCompletionRatio, int completedInSeconds, Text levelID) {
  return {{"num_of_plays", numOfPlays},
          {"num_wrong_taps", wrongClicks},
          {"progress", levelProgress},
          {"level_points", levelPoints},
          {"timeCompletionRatio", timeCompletionRatio},
          {"completedInSeconds", completedInSeconds},
          {"levelID", levelID}};
}

Parameters Lesson(Text type) {
  return Parameters{getLevelParam(), getLevelNumParam(), getLevelInfo(), getPlayMode(), {kContent, type}} +
         getCurrencyInfos();
}

Parameters NewLevel(Text key, int64_t level, int numPlays) {
  return Parameters{{key, level}, {"num_of_plays", numPlays}} + getCurrencyInfos();
}

Parameters Donations(int amount, int cap, int perHour, int perHourAway) {
  return {{"amount", amount}, {"coin_cap", cap}, {"coin_per_h", perHour}, {"coin_per_h_bg", perHourAway}};
}

}  // namespace

void FA::LevelStart() {
  Cloud(Analytics::EventLevelStart);
  Museum("level_start");
}

void FA::LevelReplay(int wrongClicks) {
  Cloud(Analytics::EventLevelStart, {{"REPLAY_LEVEL", "true"}, {"num_wrong_taps", wrongClicks}});
  Museum("level_replay");
}

void FA::TimeOut(float levelProgress, int wrongClicks) {
  Cloud("HOG_Time_Out", {{"Level_Progress", levelProgress}, {"num_wrong_taps", wrongClicks}});
  Museum("time_out", {{"progress", levelProgress}});
}

void FA::LevelEnd(LevelStatus status, int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                  float timeCompletionRatio, int completedInSeconds, Text levelID) {
  Engine::ReportInformation("Level {} has ended with the time ratio {}", levelID, timeCompletionRatio);
  const Parameter ending{"level_status", EnumText(status)};
  Cloud(Analytics::EventLevelEnd,
        Parameters{ending} + ResultOf(numOfPlays, levelPoints, levelProgress, wrongClicks,
                                      timeCompletionRatio, completedInSeconds, levelID));
  Museum("level_end",
         {ending, {"num_of_plays", numOfPlays}, {"level_points", levelPoints}, {"progress", levelProgress}});
}

void FA::LevelUp(int64_t newLevelIDX, int numPlays) {
  Log(Analytics::EventLevelUp, NewLevel(Analytics::ParameterLevel, newLevelIDX, numPlays));
  AF_LevelAchieved();
  Museum("level_up", {{"next_level", newLevelIDX}, {"num_of_plays", numPlays}});
}

void FA::Ch_TaskSelected() {
  CloudWithoutMode("Ch_TaskSelected", {}, getChallengeParams());
}

void FA::Ch_LevelStarted() {
  CloudWithoutMode("Ch_LevelStarted", {}, getChallengeParams());
}

void FA::Ch_LevelTimeOut(float levelProgress, int wrongClicks) {
  CloudWithoutMode("Ch_LevelTimeOut", {{"progress", levelProgress}, {"num_wrong_taps", wrongClicks}},
                   getChallengeParams());
}

void FA::Ch_SceneComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                          float timeCompletionRatio, int completedInSeconds, Text levelID) {
  Cloud("Ch_SceneComplete",
        ResultOf(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio, completedInSeconds,
                 levelID),
        getChallengeParams());
}

void FA::Ch_LevelComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                          float timeCompletionRatio, int completedInSeconds, Text levelID) {
  Cloud("Ch_LevelComplete",
        ResultOf(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio, completedInSeconds,
                 levelID),
        getChallengeParams());
}

void FA::Ch_LevelUp(int64_t newLevelIDX, int numPlays) {
  Log("Ch_Level_Up", NewLevel("new_level", newLevelIDX, numPlays) + getChallengeParams());
}

void FA::Ch_ChallengeComplete() {
  CloudWithoutMode("Ch_ChallengeComplete", {}, getChallengeParams());
}

void FA::Q_TaskSelected(bool isRoomQuest) {
  CloudWithoutMode("Q_TaskSelected", {}, getQuestParams(isRoomQuest));
}

void FA::Q_LevelStarted(bool isRoomQuest) {
  CloudWithoutMode("Q_LevelStarted", {}, getQuestParams(isRoomQuest));
}

void FA::Q_LevelTimeOut(float levelProgress, int wrongClicks, bool isRoomQuest) {
  CloudWithoutMode("Q_LevelTimeOut", {{"progress", levelProgress}, {"num_wrong_taps", wrongClicks}},
                   getQuestParams(isRoomQuest));
}

void FA::Q_SceneComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                         float timeCompletionRatio, int completedInSeconds, Text levelID, bool isRoomQuest) {
  Cloud("Q_SceneComplete",
        ResultOf(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio, completedInSeconds,
                 levelID),
        getQuestParams(isRoomQuest));
}

void FA::Q_LevelComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                         float timeCompletionRatio, int completedInSeconds, Text levelID, bool isRoomQuest) {
  Cloud("Q_LevelComplete",
        ResultOf(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio, completedInSeconds,
                 levelID),
        getQuestParams(isRoomQuest));
}

void FA::Q_LevelUp(int64_t newLevelIDX, int numPlays, bool isRoomQuest) {
  Log("Q_Level_Up", NewLevel("new_level", newLevelIDX, numPlays) + getQuestParams(isRoomQuest));
}

void FA::Q_QuestComplete(bool isRoomQuest) {
  CloudWithoutMode("Q_ChallengeComplete", {}, getQuestParams(isRoomQuest));
}

void FA::TutorialStarted(Text type) {
  Log(Analytics::EventTutorialBegin, Lesson(type));
  Museum("tutorial_started", {{"tutorial", type}});
}

void FA::TutorialFinished(Text type) {
  Log(Analytics::EventTutorialComplete, Lesson(type));
  if (type == "ENERGY_STORE") AF_Tutorial_Finished();
  Museum("tutorial_finished", {{"tutorial", type}});
}

void FA::PowerUpUsed(PowerUpType type, int64_t remainingUses) {
  Cloud("PowerUpUsed", {{"Remaining_Uses", remainingUses}, {kContent, EnumText(type)}});
  Museum("power_up_used", {{"booster_type", EnumText(type)}});
}

void FA::BoosterPickerOpened(PowerUpType fromPowerUp) {
  Cloud("BoosterPickerOpened", {{kContent, EnumText(fromPowerUp)}});
  Museum("booster_picker_opened", {{"booster_type", EnumText(fromPowerUp)}});
}

void FA::BoosterPickerEvent(PowerUpType unlockingBooster, Text status) {
  Cloud("BoosterPickerEvent", {{kContent, EnumText(unlockingBooster)}, {"status", status}});
  Museum("booster_picker_unlock", {{"booster_type", EnumText(unlockingBooster)}, {"status", status}});
}

void FA::CoinStoreOpened(Text trigger) {
  Cloud("CoinStoreOpened", {{"trigger", trigger}});
  Museum("coin_store_opened", {{"trigger", trigger}});
}

void FA::BoosterStoreOpened(PowerUpType fromPowerUp) {
  Cloud("BoosterStoreOpened", {{kContent, EnumText(fromPowerUp)}});
  Museum("booster_store_opened", {{"booster_type", EnumText(fromPowerUp)}});
}

void FA::BoosterStoreOpenedFromSettings() {
  Cloud("BoosterStoreOpenedSettings");
  Museum("booster_store_opened_settings");
}

void FA::BoosterStoreClosed(PowerUpType fromPowerUp, PurchaseType purchaseType) {
  Cloud("BoosterStoreClosed", {{"Purchase_Type", EnumText(purchaseType)}, {kContent, EnumText(fromPowerUp)}});
  Museum("booster_store_closed",
         {{"booster_type", EnumText(fromPowerUp)}, {"purchase_type", EnumText(purchaseType)}});
}

void FA::BoosterStoreCoinStoreOpened(Text spendOn, int64_t amount) {
  Cloud("BoosterStoreCoinStoreOpened", {{kQuantity, amount}, {kItem, spendOn}});
  Museum("coin_store_from_booster_store", {{"amount", amount}, {"spent_on", spendOn}});
}

void FA::BoosterStoreCoinStoreClosedWithPurchase(Text spendOn, int64_t amount) {
  Cloud("BoosterStore_CoinPurchase", {{kQuantity, amount}, {kItem, spendOn}});
  Museum("coin_store_from_booster_store_closed", {{"amount", amount}, {"spent_on", spendOn}});
}

void FA::BoosterStorePurchasedWithAd(Text spendOn) {
  Cloud("BoosterStore_AdPurchase", {{kItem, spendOn}});
  Museum("booster_store_ad_purchase", {{"spent_on", spendOn}});
}

void FA::SpendCoins(Text spendOn, int64_t amount) {
  Cloud(Analytics::EventSpendVirtualCurrency, {{kCurrency, "Coin"}, {kQuantity, amount}, {kItem, spendOn}});
  Museum("spend_coins", {{"currency", "Coin"}, {"amount", amount}, {"spent_on", spendOn}});
}

void FA::EarnCoins(int64_t amount, int64_t /*totalCoins*/) {
  const Parameters earned{getLevelParam(),    getLevelNumParam(),  getConfig(),
                          getABLevelConfig(), {kCurrency, "Coin"}, {kQuantity, amount}};
  Log(Analytics::EventEarnVirtualCurrency, earned + getCurrencyInfos());
}

void FA::SpecialStoreOpened(OffersLocation location) {
  Cloud("SpecialStoreOpened", {{"location", EnumText(location)}});
}

void FA::SpecialStorePurchase(OffersLocation location, Text price, Text spent_on) {
  Cloud("SpecialStorePurchase", {{"location", EnumText(location)}, {"price", price}, {"spent_on", spent_on}});
}

void FA::SpecialStorePurchaseError(OffersLocation location, Text price, Text spent_on, Text errorMessage) {
  Cloud("SpecialStorePurchase", {{"location", EnumText(location)},
                                 {"price", price},
                                 {"spent_on", spent_on},
                                 {"errorMessage", errorMessage}});
}

void FA::InAppPurchase(Text price, Text spentOn) {
  Cloud("IAP_Purchase", {{"price", price}, {"spentOn", spentOn}});
  Museum("iap_purchase", {{"price", price}, {"spent_on", spentOn}});
}

void FA::NoAdsSpecialOfferPurchased(bool pre_ads, Text status) {
  CloudWithoutMode("NoAdsSpecialOfferPurchased", {{"pre_ads", BoolText(pre_ads)}, {"status", status}});
}

void FA::DonationBoxOpened(int amount, int coin_cap, int coin_per_h, int coin_per_h_bg) {
  CloudWithoutMode("DonationBoxOpened", Donations(amount, coin_cap, coin_per_h, coin_per_h_bg));
}

void FA::DonationBoxClaimed(int amount, int coin_cap, int coin_per_h, int coin_per_h_bg) {
  CloudWithoutMode("DonationBoxClaimed", Donations(amount, coin_cap, coin_per_h, coin_per_h_bg));
}

void FA::IAPWasntInitialised() {
  Log("IAP_not_initialised", {});
  RenovationGameApi::Services().LogEventWithParameters("iap_not_initialised", {});
}

void FA::WatchAd(Text location, Text status) {
  Cloud(Analytics::EventViewPromotion, {{"Location", location}, {"Watch_Add_Status", status}});
  if (status == "Granted") {
    WatchAdGranted(location);
    AF_REWARDED_AD_GRANTED({{"location", location}});
  }
  Museum("ad_watch", {{"location", location}, {"status", status}});
}

void FA::WatchAdGranted(Text location) {
  Cloud("RewardedAdGranted", {{"Location", location}});
  Museum("ad_watch_granted");
}

void FA::InterstitialAdPlayed() {
  Cloud("InterstitialAdPlayed");
}

void FA::InterstitialAdNotReady() {
  Cloud("InterstitialAdNotReady");
}

void FA::RateUsCalled(Text location) {
  Cloud("RateUs", {{"location", location}});
  AF_Rate();
}

void FA::TurnOffMusic(Text trackName) {
  Log("Music_Off", {getLevelParam(), getLevelNumParam(), {"Track_Name", trackName}});
  Museum("music_off", {{"track_name", trackName}});
}

void FA::NotificationPermission(Text status, Text positionInGame) {
  Log("NotificationPermission", {{"status", status}, {"position", positionInGame}});
}

}  // namespace HiddenObject
