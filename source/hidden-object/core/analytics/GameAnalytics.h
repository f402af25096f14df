#pragma once

#include "engine/routines/Routine.h"
#include "engine/scene/Shared.h"
#include "game-bridge/AnalyticsParameter.h"
#include "game-bridge/Records.h"
#include "hidden-object/core/analytics/IAnalyticsHandler.h"
#include "hidden-object/core/device/NotificationManager.h"
#include "hidden-object/core/state/LevelStatus.h"
#include "hidden-object/core/state/PlayerBranch.h"
#include "hidden-object/core/state/PowerUpType.h"

namespace Services {
class CloudBackend;
}

namespace HiddenObject {

// The way in which the player paid, or tried to pay, in the booster store before closing it. NONE if the
// player did not try to buy anything.
enum class PurchaseType {
  NONE,
  AD,
  VIRTUAL_CURRENCY,
  AD_COMPLETED,
  REAL_CURRENCY_STARTED,
  REAL_CURRENCY_COMPLETED
};
ENUM_NAMES(PurchaseType, NONE, AD, VIRTUAL_CURRENCY, AD_COMPLETED, REAL_CURRENCY_STARTED,
           REAL_CURRENCY_COMPLETED)

// The place from which the player has opened the store with special offers.
enum class OffersLocation { META_SETTINGS, CORE_SETTINGS, TIMER_ICO, TIME_OUT };
ENUM_NAMES(OffersLocation, META_SETTINGS, CORE_SETTINGS, TIMER_ICO, TIME_OUT)

// A base class of GameAnalytics with the functions that report general events, such as the start of a level.
// Most of these functions add the current level and the player's balances to the event.
struct AnalyticsEvents {
  using Text = const std::string&;

  // Normal levels, which are not part of a challenge or quest. LevelReplay is also reported for the levels of
  // challenges and quests.
  static void LevelStart();
  static void LevelReplay(int wrongClicks);
  static void TimeOut(float levelProgress, int wrongClicks);
  static void LevelEnd(LevelStatus status, int numOfPlays, int levelPoints, float levelProgress,
                       int wrongClicks, float timeCompletionRatio, int completedInSeconds, Text levelID);
  static void LevelUp(int64_t newLevelIndex, int numPlays);

  // Tutorials and boosters
  static void TutorialStarted(Text tutorialName);
  static void TutorialFinished(Text tutorialName);
  static void PowerUpUsed(PowerUpType type, int64_t remainingUses);
  static void BoosterPickerOpened(PowerUpType boosterToReplace);
  static void BoosterPickerEvent(PowerUpType boosterToUnlock, Text resultOfUnlocking);

  // Stores
  static void CoinStoreOpened(Text reasonForOpening);
  static void BoosterStoreOpened(PowerUpType boosterForSale);
  static void BoosterStoreOpenedFromSettings();
  static void BoosterStoreClosed(PowerUpType boosterForSale, PurchaseType purchaseType);
  static void BoosterStoreCoinStoreOpened(Text unaffordableBooster, int64_t priceInCoins);
  static void BoosterStoreCoinStoreClosedWithPurchase(Text boosterBoughtAfterwards, int64_t priceInCoins);
  static void BoosterStorePurchasedWithAd(Text boosterForWatchedAd);
  static void SpendCoins(Text purchasedItem, int64_t coins);
  static void SpecialStoreOpened(OffersLocation openedFrom);
  static void SpecialStorePurchase(OffersLocation storeOpenedFrom, Text price, Text purchasedOffer);
  static void SpecialStorePurchaseError(OffersLocation storeOpenedFrom, Text price, Text offerToBuy,
                                        Text errorMessage);
  static void InAppPurchase(Text price, Text purchasedItem);
  static void NoAdsSpecialOfferPurchased(bool beforeFirstAd, Text purchasedOrDismissed);
  static void DonationBoxOpened(int coins, int maxCoins, int coinsPerHour, int coinsPerHourWhileGameClosed);
  static void DonationBoxClaimed(int coins, int maxCoins, int coinsPerHour, int coinsPerHourWhileGameClosed);

  // Advertisements. `statusToReport` is "Requested", "Granted", "Declined", "Unavailable" or
  // "RewardedAdNotReady".
  static void WatchAd(Text placeInGame, Text statusToReport);
  static void WatchAdGranted(Text placeOfGrantedReward);
  static void InterstitialAdPlayed();
  static void InterstitialAdNotReady();

  // Ratings, music and notifications
  static void RateUsCalled(Text placeInGame);
  static void TurnOffMusic(Text trackTurnedOffByPlayer);
  static void NotificationPermission(Text status, Text placeWhereAsked);

  // Spare: nothing calls these at present.
  static void EarnCoins(int64_t amount, int64_t totalCoins);
  static void IAPWasntInitialised();
};

// A base class of GameAnalytics with the functions that report events of the daily challenges.
struct ChallengeAnalyticsEvents {
  static void Ch_TaskSelected();
  static void Ch_LevelStarted();
  static void Ch_LevelTimeOut(float levelProgress, int wrongClicks);
  static void Ch_SceneComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                               float timeCompletionRatio, int completedInSeconds, const std::string& levelID);
  static void Ch_LevelComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                               float timeCompletionRatio, int completedInSeconds, const std::string& levelID);
  static void Ch_LevelUp(int64_t nextLevelOfChallenge, int numPlays);
  static void Ch_ChallengeComplete();
};

// A base class of GameAnalytics with the functions that report events of the quests.
struct QuestAnalyticsEvents {
  static void Q_TaskSelected(bool isRoomQuest);
  static void Q_LevelStarted(bool isRoomQuest);
  static void Q_LevelTimeOut(float levelProgress, int wrongClicks, bool isRoomQuest);
  static void Q_SceneComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                              float timeCompletionRatio, int completedInSeconds, const std::string& levelID,
                              bool isRoomQuest);
  static void Q_LevelComplete(int numOfPlays, int levelPoints, float levelProgress, int wrongClicks,
                              float timeCompletionRatio, int completedInSeconds, const std::string& levelID,
                              bool isRoomQuest);
  static void Q_LevelUp(int64_t nextLevelOfQuest, int numPlays, bool isRoomQuest);
  static void Q_QuestComplete(bool isRoomQuest);
};

// A base class of GameAnalytics with the functions that report events to the attribution service. This
// service shows the value of each advertising campaign.
struct AttributionEvents {
  static void AF_Rate() { AttributionHandler().AF_Rate(); }
  static void AF_AcceptGDPR() { AttributionHandler().AF_AcceptGDPR(); }
  static void AF_DeclineGDPR() { AttributionHandler().AF_DeclineGDPR(); }
  static void AF_Tutorial_Finished() { AttributionHandler().AF_Tutorial_Finished(); }
  static void AF_LevelAchieved();
  static void AF_FB_Login(bool success) { AttributionHandler().AF_FB_Login(success); }
  static void AF_PushNotificationSuccess(const std::string& tappedNotificationNumber) {
    AttributionHandler().AF_PushNotificationSuccess(tappedNotificationNumber);
  }
  static void AF_FeedbackSubmit() { AttributionHandler().AF_FeedbackSubmit(); }
  static void AF_IAP(const Services::Transaction& transaction, const Services::Product& product) {
    AttributionHandler().AF_IAP(transaction, product);
  }
  static void AF_REWARDED_AD_GRANTED(const EventValues& placeOfGrantedReward) {
    AttributionHandler().AF_REWARDED_AD_GRANTED(placeOfGrantedReward);
  }
  static void AF_AD_WATCH(const EventValues& adType);
  static void AF_INTERSTITIAL_ADD_WATCH(const EventValues& adType) {
    AttributionHandler().AF_INTERSTITIAL_ADD_WATCH(adType);
  }
  static void AF_ADD_CLICK(const EventValues& adType) { AttributionHandler().AF_ADD_CLICK(adType); }
  static void AF_LogAppOpen() { AttributionHandler().AF_LogAppOpen(); }

 private:
  static IAnalyticsHandler& AttributionHandler();
};

// Starts the cloud services, gets the player's branch of the A/B test from them, and sends analytics events.
// GameAnalytics::LevelStart(), for example, reports that a level has started. The functions that report
// events can be called even if the cloud has not started.
class GameAnalytics : public Engine::Object,
                      public AnalyticsEvents,
                      public ChallengeAnalyticsEvents,
                      public QuestAnalyticsEvents,
                      public AttributionEvents {
 public:
  static GameAnalytics& Instance() { return Engine::Shared<GameAnalytics>(); }
  // Begins to receive analytics events from the museum part of the game. Until the cloud services have
  // started, the events are queued.
  GameAnalytics();

  // Starts the cloud services. Called when the advertisement service has started or a timeout has passed.
  // Further calls do nothing.
  void init();
  // The maximum time from init until `onRemoteConfigLoaded` is raised. If the cloud has not sent the player's
  // branch of the A/B test by then, the player gets the branch "A".
  static constexpr double kSecondsToWaitForBranch = 5;
  Engine::Event<> onRemoteConfigLoaded;
  // True when the player's branch of the A/B test has been chosen, even if it is only the default branch.
  bool remoteConfigLoaded = false;
  // True when the cloud services have been initialised. It stays false if they are not available.
  bool initialised = false;

  void HandleMetagameEvent(Text type, const Vantorel::RenovationGame::AnalyticsParameters& parameters);
  void setPlayerID(const Vantorel::RenovationGame::PlayerServiceLoginState& loginState);
  static void LogAppOpen();
  static void AppOpenFromNotification(Text tappedNotificationNumber);

  // Spare: nothing calls this function at present.
  static const std::string& AbBranch() { return Engine::Shared<PlayerBranch>().name; }

 private:
  Engine::Routine StartCloudServices();
  Engine::Routine UseDefaultAbTestBranchAfterTimeout();
  void OnCloudServicesStarted();
  void LoadAbTestBranchAndStartNotifications();
  // Loads the player's branch of the A/B test.
  Engine::Routine LoadRemoteConfig();
  void UseAbTestBranchOfRemoteConfig();
  void callMissedEvents();
  void initialiseMessaging(Services::CloudBackend& cloud);
  void ReportTappedNotificationLater(Text notificationNumber);
  void UseDefaultAbTestBranch(Text reason);
  void OnRemoteConfigLoaded(Text abTestBranch, bool isValid);

  NotificationManager& notifications_ = NotificationManager::Instance();
  bool initCalled_ = false;
  std::vector<std::pair<std::string, Vantorel::RenovationGame::AnalyticsParameters>> eventsQueue_;
  std::string userID_;
  int numAppOpenReportRetries_ = 0;
};

// Spare: not used in this repository, but code outside it may use this name.
using FA = GameAnalytics;

}  // namespace HiddenObject
