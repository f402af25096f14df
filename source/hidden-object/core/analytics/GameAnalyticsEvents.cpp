// The names and parameters of the analytics events that the class GameAnalytics sends to the cloud service
// and to the museum part of the game.

#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/analytics/EventBlocks.h"
#include "hidden-object/core/analytics/GameAnalytics.h"
#include "services/reports/Analytics.h"

namespace HiddenObject {

using namespace EventBlocks;
using namespace Vantorel::RenovationGame;
using Engine::EnumText;
using Services::Analytics;
using Text = GameAnalytics::Text;

namespace {

// Keys for parameters of cloud events. The museum events spell out their own keys, such as
// "booster_type", "amount" and "spent_on", so a change here doesn't affect them.
constexpr const char *kContent = Analytics::ParameterContent, *kQuantity = Analytics::ParameterQuantity,
                     *kCurrency = Analytics::ParameterVirtualCurrencyName,
                     *kItem = Analytics::EventSelectItem;

// All cloud events of these functions pass through here. They are handed over at once: the queue
// of GameAnalytics holds only events that come from the metagame, and initialised is not tested
// here.
void SendWithoutCommonParameters(Text name, const AnalyticsEventParameters& parameters) {
  Engine::Shared<Analytics>().LogEvent(name, parameters);
}

// Sends an event to the cloud with these parameters, in this order: those of the current level, `own`, the
// player's balances and boosters, and `last`.
void SendToCloud(Text name, const AnalyticsEventParameters& own = {},
                 const AnalyticsEventParameters& last = {}) {
  // LevelReplay(3), for example, sends the level parameters, then REPLAY_LEVEL and num_wrong_taps
  // = 3, then the balances. `last` lets challenges and quests put their own block at the end.
  SendWithoutCommonParameters(name, getLevelParams() + own + getCurrencyInfos() + last);
}

// Builds the same sequence as SendToCloud but leaves the play mode out of the level block.
// Challenges and quests use it for selection, start, time-out and completion of the whole, while
// their scene and level results go through SendToCloud and do carry the play mode.
void SendToCloudWithoutPlayMode(Text name, const AnalyticsEventParameters& own = {},
                                const AnalyticsEventParameters& last = {}) {
  SendWithoutCommonParameters(name, getLevelParamsWithoutPlayMode() + own + getCurrencyInfos() + last);
}

// The standard parameters come first, so even an event without parameters of its own carries them.
// The cloud's level and balance blocks are not added here.
void SendToMuseum(Text name, const AnalyticsEventParameters& own = {}) {
  AnalyticsParameters converted;
  for (const AnalyticsEventParameter& parameter : getStandardAnalyticsParameters() + own) {
    // The visitor is instantiated for each type that the value can hold, so a number is passed on
    // as a number and not turned into text first.
    std::visit([&](const auto& value) { converted.emplace_back(parameter.name, value); }, parameter.value);
  }
  RenovationGameApi::Services().LogEventWithParameters(name, std::move(converted));
}

// Shared by the results of normal levels, challenges and quests so that their keys stay the same.
// Several neighbouring arguments are of type int, and the order of the output differs from that of
// the arguments, so the compiler won't notice if a caller swaps two of them.
AnalyticsEventParameters ResultParameters(int numOfPlays, int levelPoints, float levelProgress,
                                          int wrongClicks, float timeCompletionRatio, int completedInSeconds,
                                          Text levelID) {
  return {{"num_of_plays", numOfPlays},
          {"num_wrong_taps", wrongClicks},
          {"progress", levelProgress},
          {"level_points", levelPoints},
          {"timeCompletionRatio", timeCompletionRatio},
          {"completedInSeconds", completedInSeconds},
          {"levelID", levelID}};
}

// The list already holds the level and the balances, so it must be sent with
// SendWithoutCommonParameters. SendToCloud would add those blocks a second time.
AnalyticsEventParameters TutorialParameters(Text type) {
  return AnalyticsEventParameters{
             getLevelParam(), getLevelNumParam(), getLevelInfo(), getPlayMode(), {kContent, type}} +
         getCurrencyInfos();
}

// The caller chooses the key for the level: normal levels use the analytics library's own key,
// challenges and quests use "new_level". The balances are already included, so the result must not
// go through SendToCloud.
AnalyticsEventParameters LevelUpParameters(Text key, int64_t level, int numPlays) {
  return AnalyticsEventParameters{{key, level}, {"num_of_plays", numPlays}} + getCurrencyInfos();
}

// The last two values are the hourly rates with the game open and with it closed; the suffix "_bg"
// marks the latter.
AnalyticsEventParameters DonationParameters(int amount, int cap, int perHour, int perHourAway) {
  return {{"amount", amount}, {"coin_cap", cap}, {"coin_per_h", perHour}, {"coin_per_h_bg", perHourAway}};
}

}  // namespace

void AnalyticsEvents::LevelStart() {
  SendToCloud(Analytics::EventLevelStart);
  SendToMuseum("level_start");
}

// The cloud receives the same event name as for a first start, and only REPLAY_LEVEL tells the two
// apart. The museum gets a separate name and no count of wrong taps.
void AnalyticsEvents::LevelReplay(int wrongClicks) {
  SendToCloud(Analytics::EventLevelStart, {{"REPLAY_LEVEL", "true"}, {"num_wrong_taps", wrongClicks}});
  SendToMuseum("level_replay");
}

// The cloud parameter is called "Level_Progress" here, while the results and the time-outs of
// challenges and quests use "progress". Queries over several events must allow for both keys.
void AnalyticsEvents::TimeOut(float levelProgress, int wrongClicks) {
  SendToCloud("HOG_Time_Out", {{"Level_Progress", levelProgress}, {"num_wrong_taps", wrongClicks}});
  SendToMuseum("time_out", {{"progress", levelProgress}});
}

void AnalyticsEvents::LevelEnd(LevelStatus status, int numOfPlays, int levelPoints, float levelProgress,
                               int wrongClicks, float timeCompletionRatio, int completedInSeconds,
                               Text levelID) {
  Engine::ReportInformation("Level {} has ended with the time ratio {}", levelID, timeCompletionRatio);
  // Built once so that the cloud and the museum report the same status. The museum gets only a
  // short form of the result, without wrong taps, times or level ID.
  const AnalyticsEventParameter statusParameter{"level_status", EnumText(status)};
  SendToCloud(Analytics::EventLevelEnd,
              AnalyticsEventParameters{statusParameter} +
                  ResultParameters(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio,
                                   completedInSeconds, levelID));
  SendToMuseum("level_end", {statusParameter,
                             {"num_of_plays", numOfPlays},
                             {"level_points", levelPoints},
                             {"progress", levelProgress}});
}

void AnalyticsEvents::LevelUp(int64_t newLevelIndex, int numPlays) {
  SendWithoutCommonParameters(Analytics::EventLevelUp,
                              LevelUpParameters(Analytics::ParameterLevel, newLevelIndex, numPlays));
  // This call takes no level: it reads the current one from the metagame, not newLevelIndex.
  // Ch_LevelUp and Q_LevelUp don't make it, so only normal levels count for the attribution
  // service.
  AttributionEvents::AF_LevelAchieved();
  SendToMuseum("level_up", {{"next_level", newLevelIndex}, {"num_of_plays", numPlays}});
}

// Like the other challenge and quest events, this one goes only to the cloud. The empty `{}` fills
// the place of `own`, so that the challenge parameters become `last` and follow the balances.
void ChallengeAnalyticsEvents::Ch_TaskSelected() {
  SendToCloudWithoutPlayMode("Ch_TaskSelected", {}, getChallengeParams());
}

void ChallengeAnalyticsEvents::Ch_LevelStarted() {
  SendToCloudWithoutPlayMode("Ch_LevelStarted", {}, getChallengeParams());
}

void ChallengeAnalyticsEvents::Ch_LevelTimeOut(float levelProgress, int wrongClicks) {
  SendToCloudWithoutPlayMode("Ch_LevelTimeOut",
                             {{"progress", levelProgress}, {"num_wrong_taps", wrongClicks}},
                             getChallengeParams());
}

// Carries the same parameters as Ch_LevelComplete, so only the event name separates the end of a
// scene from the end of a level.
void ChallengeAnalyticsEvents::Ch_SceneComplete(int numOfPlays, int levelPoints, float levelProgress,
                                                int wrongClicks, float timeCompletionRatio,
                                                int completedInSeconds, Text levelID) {
  SendToCloud("Ch_SceneComplete",
              ResultParameters(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio,
                               completedInSeconds, levelID),
              getChallengeParams());
}

void ChallengeAnalyticsEvents::Ch_LevelComplete(int numOfPlays, int levelPoints, float levelProgress,
                                                int wrongClicks, float timeCompletionRatio,
                                                int completedInSeconds, Text levelID) {
  SendToCloud("Ch_LevelComplete",
              ResultParameters(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio,
                               completedInSeconds, levelID),
              getChallengeParams());
}

// The level block is left out. Ch_LevelUp(4, 2) sends new_level = 4 and num_of_plays = 2, then the
// balances and the challenge parameters.
void ChallengeAnalyticsEvents::Ch_LevelUp(int64_t nextLevelOfChallenge, int numPlays) {
  SendWithoutCommonParameters(
      "Ch_Level_Up", LevelUpParameters("new_level", nextLevelOfChallenge, numPlays) + getChallengeParams());
}

void ChallengeAnalyticsEvents::Ch_ChallengeComplete() {
  SendToCloudWithoutPlayMode("Ch_ChallengeComplete", {}, getChallengeParams());
}

// In the quest functions, isRoomQuest changes only what getQuestParams returns. Both kinds of
// quest share the same event names and must be told apart by those parameters.
void QuestAnalyticsEvents::Q_TaskSelected(bool isRoomQuest) {
  SendToCloudWithoutPlayMode("Q_TaskSelected", {}, getQuestParams(isRoomQuest));
}

void QuestAnalyticsEvents::Q_LevelStarted(bool isRoomQuest) {
  SendToCloudWithoutPlayMode("Q_LevelStarted", {}, getQuestParams(isRoomQuest));
}

void QuestAnalyticsEvents::Q_LevelTimeOut(float levelProgress, int wrongClicks, bool isRoomQuest) {
  SendToCloudWithoutPlayMode("Q_LevelTimeOut", {{"progress", levelProgress}, {"num_wrong_taps", wrongClicks}},
                             getQuestParams(isRoomQuest));
}

// Mirrors Ch_SceneComplete with the quest block at the end. A key added to ResultParameters
// appears here, in the challenge results and in LevelEnd at once.
void QuestAnalyticsEvents::Q_SceneComplete(int numOfPlays, int levelPoints, float levelProgress,
                                           int wrongClicks, float timeCompletionRatio, int completedInSeconds,
                                           Text levelID, bool isRoomQuest) {
  SendToCloud("Q_SceneComplete",
              ResultParameters(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio,
                               completedInSeconds, levelID),
              getQuestParams(isRoomQuest));
}

void QuestAnalyticsEvents::Q_LevelComplete(int numOfPlays, int levelPoints, float levelProgress,
                                           int wrongClicks, float timeCompletionRatio, int completedInSeconds,
                                           Text levelID, bool isRoomQuest) {
  SendToCloud("Q_LevelComplete",
              ResultParameters(numOfPlays, levelPoints, levelProgress, wrongClicks, timeCompletionRatio,
                               completedInSeconds, levelID),
              getQuestParams(isRoomQuest));
}

// As with challenges, the level block is missing and the attribution service is not told.
void QuestAnalyticsEvents::Q_LevelUp(int64_t nextLevelOfQuest, int numPlays, bool isRoomQuest) {
  SendWithoutCommonParameters(
      "Q_Level_Up", LevelUpParameters("new_level", nextLevelOfQuest, numPlays) + getQuestParams(isRoomQuest));
}

void QuestAnalyticsEvents::Q_QuestComplete(bool isRoomQuest) {
  SendToCloudWithoutPlayMode("Q_ChallengeComplete", {}, getQuestParams(isRoomQuest));
}

void AnalyticsEvents::TutorialStarted(Text tutorialName) {
  SendWithoutCommonParameters(Analytics::EventTutorialBegin, TutorialParameters(tutorialName));
  SendToMuseum("tutorial_started", {{"tutorial", tutorialName}});
}

void AnalyticsEvents::TutorialFinished(Text tutorialName) {
  SendWithoutCommonParameters(Analytics::EventTutorialComplete, TutorialParameters(tutorialName));
  // Only this tutorial counts as finished for the attribution service; the others are reported
  // just to the cloud and the museum. The comparison is exact, so renaming the tutorial would
  // silently end the report.
  if (tutorialName == "ENERGY_STORE") AttributionEvents::AF_Tutorial_Finished();
  SendToMuseum("tutorial_finished", {{"tutorial", tutorialName}});
}

// The booster is sent as the text of its enumerator, so renaming a PowerUpType value also changes
// what the reports contain. The remaining uses go only to the cloud.
void AnalyticsEvents::PowerUpUsed(PowerUpType type, int64_t remainingUses) {
  SendToCloud("PowerUpUsed", {{"Remaining_Uses", remainingUses}, {kContent, EnumText(type)}});
  SendToMuseum("power_up_used", {{"booster_type", EnumText(type)}});
}

void AnalyticsEvents::BoosterPickerOpened(PowerUpType boosterToReplace) {
  SendToCloud("BoosterPickerOpened", {{kContent, EnumText(boosterToReplace)}});
  SendToMuseum("booster_picker_opened", {{"booster_type", EnumText(boosterToReplace)}});
}

// The result is passed on as the caller wrote it, so failed attempts to unlock can be reported
// with the same event as successful ones.
void AnalyticsEvents::BoosterPickerEvent(PowerUpType boosterToUnlock, Text resultOfUnlocking) {
  SendToCloud("BoosterPickerEvent", {{kContent, EnumText(boosterToUnlock)}, {"status", resultOfUnlocking}});
  SendToMuseum("booster_picker_unlock",
               {{"booster_type", EnumText(boosterToUnlock)}, {"status", resultOfUnlocking}});
}

void AnalyticsEvents::CoinStoreOpened(Text reasonForOpening) {
  SendToCloud("CoinStoreOpened", {{"trigger", reasonForOpening}});
  SendToMuseum("coin_store_opened", {{"trigger", reasonForOpening}});
}

void AnalyticsEvents::BoosterStoreOpened(PowerUpType boosterForSale) {
  SendToCloud("BoosterStoreOpened", {{kContent, EnumText(boosterForSale)}});
  SendToMuseum("booster_store_opened", {{"booster_type", EnumText(boosterForSale)}});
}

void AnalyticsEvents::BoosterStoreOpenedFromSettings() {
  SendToCloud("BoosterStoreOpenedSettings");
  SendToMuseum("booster_store_opened_settings");
}

// The purchase type is sent even when it is NONE, so closing the store without buying is counted
// too.
void AnalyticsEvents::BoosterStoreClosed(PowerUpType boosterForSale, PurchaseType purchaseType) {
  SendToCloud("BoosterStoreClosed",
              {{"Purchase_Type", EnumText(purchaseType)}, {kContent, EnumText(boosterForSale)}});
  SendToMuseum("booster_store_closed",
               {{"booster_type", EnumText(boosterForSale)}, {"purchase_type", EnumText(purchaseType)}});
}

// Sent with the same keys as BoosterStoreCoinStoreClosedWithPurchase, so that visits to the coin
// store can be compared with the purchases that followed them.
void AnalyticsEvents::BoosterStoreCoinStoreOpened(Text unaffordableBooster, int64_t priceInCoins) {
  SendToCloud("BoosterStoreCoinStoreOpened", {{kQuantity, priceInCoins}, {kItem, unaffordableBooster}});
  SendToMuseum("coin_store_from_booster_store",
               {{"amount", priceInCoins}, {"spent_on", unaffordableBooster}});
}

void AnalyticsEvents::BoosterStoreCoinStoreClosedWithPurchase(Text boosterBoughtAfterwards,
                                                              int64_t priceInCoins) {
  SendToCloud("BoosterStore_CoinPurchase", {{kQuantity, priceInCoins}, {kItem, boosterBoughtAfterwards}});
  SendToMuseum("coin_store_from_booster_store_closed",
               {{"amount", priceInCoins}, {"spent_on", boosterBoughtAfterwards}});
}

// No quantity is sent, because the booster was paid for with an ad and not with coins.
void AnalyticsEvents::BoosterStorePurchasedWithAd(Text boosterForWatchedAd) {
  SendToCloud("BoosterStore_AdPurchase", {{kItem, boosterForWatchedAd}});
  SendToMuseum("booster_store_ad_purchase", {{"spent_on", boosterForWatchedAd}});
}

// The amount is sent as the caller gives it, with no change of sign. "Coin" is the same currency
// name as in EarnCoins, which keeps both sides of the balance under one currency.
void AnalyticsEvents::SpendCoins(Text purchasedItem, int64_t coins) {
  SendToCloud(Analytics::EventSpendVirtualCurrency,
              {{kCurrency, "Coin"}, {kQuantity, coins}, {kItem, purchasedItem}});
  SendToMuseum("spend_coins", {{"currency", "Coin"}, {"amount", coins}, {"spent_on", purchasedItem}});
}

// The total is accepted but not sent; the balances come from getCurrencyInfos.
void AnalyticsEvents::EarnCoins(int64_t amount, int64_t /*totalCoins*/) {
  // The level block is put together by hand and includes the configuration, so the event bypasses
  // SendToCloud and adds only the balances.
  const AnalyticsEventParameters earned{getLevelParam(),    getLevelNumParam(),  getConfig(),
                                        getABLevelConfig(), {kCurrency, "Coin"}, {kQuantity, amount}};
  SendWithoutCommonParameters(Analytics::EventEarnVirtualCurrency, earned + getCurrencyInfos());
}

void AnalyticsEvents::SpecialStoreOpened(OffersLocation openedFrom) {
  SendToCloud("SpecialStoreOpened", {{"location", EnumText(openedFrom)}});
}

void AnalyticsEvents::SpecialStorePurchase(OffersLocation storeOpenedFrom, Text price, Text purchasedOffer) {
  SendToCloud("SpecialStorePurchase",
              {{"location", EnumText(storeOpenedFrom)}, {"price", price}, {"spent_on", purchasedOffer}});
}

void AnalyticsEvents::SpecialStorePurchaseError(OffersLocation storeOpenedFrom, Text price, Text offerToBuy,
                                                Text errorMessage) {
  // Shares its event name with a successful purchase. Only the parameter "errorMessage" marks the
  // failure, so a count of purchases must exclude events that have it.
  SendToCloud("SpecialStorePurchase", {{"location", EnumText(storeOpenedFrom)},
                                       {"price", price},
                                       {"spent_on", offerToBuy},
                                       {"errorMessage", errorMessage}});
}

void AnalyticsEvents::InAppPurchase(Text price, Text purchasedItem) {
  // The key for the item is "spentOn" in the cloud but "spent_on" in the museum. The price is
  // text, so neither service receives it as a number to add up.
  SendToCloud("IAP_Purchase", {{"price", price}, {"spentOn", purchasedItem}});
  SendToMuseum("iap_purchase", {{"price", price}, {"spent_on", purchasedItem}});
}

// Also meant for an offer that the player dismissed: the name of the event stays the same, and
// "status" tells which of the two happened.
void AnalyticsEvents::NoAdsSpecialOfferPurchased(bool beforeFirstAd, Text purchasedOrDismissed) {
  SendToCloudWithoutPlayMode("NoAdsSpecialOfferPurchased",
                             {{"pre_ads", BoolText(beforeFirstAd)}, {"status", purchasedOrDismissed}});
}

void AnalyticsEvents::DonationBoxOpened(int coins, int maxCoins, int coinsPerHour,
                                        int coinsPerHourWhileGameClosed) {
  SendToCloudWithoutPlayMode("DonationBoxOpened",
                             DonationParameters(coins, maxCoins, coinsPerHour, coinsPerHourWhileGameClosed));
}

// Uses the same four parameters as DonationBoxOpened, so the coins seen on opening can be compared
// with those claimed.
void AnalyticsEvents::DonationBoxClaimed(int coins, int maxCoins, int coinsPerHour,
                                         int coinsPerHourWhileGameClosed) {
  SendToCloudWithoutPlayMode("DonationBoxClaimed",
                             DonationParameters(coins, maxCoins, coinsPerHour, coinsPerHourWhileGameClosed));
}

void AnalyticsEvents::IAPWasntInitialised() {
  SendWithoutCommonParameters("IAP_not_initialised", {});
  // Calls the museum directly and not through SendToMuseum, so the standard parameters are left
  // out. The cloud event is sent without parameters as well.
  RenovationGameApi::Services().LogEventWithParameters("iap_not_initialised", {});
}

void AnalyticsEvents::WatchAd(Text placeInGame, Text statusToReport) {
  SendToCloud(Analytics::EventViewPromotion,
              {{"Location", placeInGame}, {"Watch_Add_Status", statusToReport}});
  // "Granted" sets off further reports: WatchAd("Shop", "Granted") sends the promotion event, both
  // events of WatchAdGranted, the attribution event and at last "ad_watch". A caller that also
  // calls WatchAdGranted would count the reward twice.
  if (statusToReport == "Granted") {
    WatchAdGranted(placeInGame);
    AttributionEvents::AF_REWARDED_AD_GRANTED({{"location", placeInGame}});
  }
  SendToMuseum("ad_watch", {{"location", placeInGame}, {"status", statusToReport}});
}

void AnalyticsEvents::WatchAdGranted(Text placeOfGrantedReward) {
  SendToCloud("RewardedAdGranted", {{"Location", placeOfGrantedReward}});
  // The museum gets no place here; after a call from WatchAd, the "ad_watch" event that follows
  // carries it.
  SendToMuseum("ad_watch_granted");
}

void AnalyticsEvents::InterstitialAdPlayed() {
  SendToCloud("InterstitialAdPlayed");
}

void AnalyticsEvents::InterstitialAdNotReady() {
  SendToCloud("InterstitialAdNotReady");
}

// Reported to the cloud and the attribution service, but not to the museum.
void AnalyticsEvents::RateUsCalled(Text placeInGame) {
  SendToCloud("RateUs", {{"location", placeInGame}});
  AttributionEvents::AF_Rate();
}

void AnalyticsEvents::TurnOffMusic(Text trackTurnedOffByPlayer) {
  // Only the level and its number go with the track; the balances are left out on purpose of the
  // call used here, which adds nothing itself.
  SendWithoutCommonParameters("Music_Off",
                              {getLevelParam(), getLevelNumParam(), {"Track_Name", trackTurnedOffByPlayer}});
  SendToMuseum("music_off", {{"track_name", trackTurnedOffByPlayer}});
}

// GameAnalytics::init subscribes this function to PermissionChanged, so its arguments must keep
// matching what that event passes. Neither the level nor the balances are added.
void AnalyticsEvents::NotificationPermission(Text status, Text placeWhereAsked) {
  SendWithoutCommonParameters("NotificationPermission", {{"status", status}, {"position", placeWhereAsked}});
}

}  // namespace HiddenObject
