#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "game-bridge/Currency.h"
#include "museum/data/DailyStreak.h"
#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

// Stores the player's streak, the number of successive days on which the game was played. Opens the screens
// with the daily rewards and with the reward for coming back after some days.
class DailyRewardsManager : public Engine::Component, public Engine::Single<DailyRewardsManager> {
 public:
  std::string dailyRewardPanel, returnRewardPanel;  // names of screens
  int maxDays = 5;
  int notificationHourOfDay = 18;
  std::string unlockCurrency;
  int unlockBalance = 2;
  FIELDS(dailyRewardPanel, returnRewardPanel, maxDays, notificationHourOfDay, unlockCurrency, unlockBalance)

  DailyRewardData Data;
  int OldRewardStreak = 0;  // the streak before the last update; 0 after its rewards were claimed

  bool IsLocked() const;
  // Updates the streak, which depends on the days that have passed since this save was written.
  void CheckReward(const SaveFile& loadedSave);
  // For testing by hand: logs the streak that the player would have today if the game had last been saved at
  // `savedLocalTime`, with the streak `savedStreak`. The time is a text such as "2031-05-17T14:02:09".
  void CheckReward(const std::string& savedLocalTime, int savedStreak);
  // Returns the number of calendar days since a local time, which is given in ticks (see Ticks.h).
  static int GetDaysSince(int64_t lastSaved) {
    return DailyStreak::DaysBetween(lastSaved, LocalNowInTicks());
  }

  // Spare: not called by the game, but code outside this repository may use this function.
  const DailyRewardData& GetData() const { return Data; }

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnCurrencyChanged(RenovationGame::Currency& currency);
  void UpdateStreakOnNewDay();
  void UpdateStreak(int daysSinceLastVisit, const DailyRewardData& previousStreak);
  bool CanGiveReward() const;
  bool HasUnclaimedWelcomeBackReward() const { return welcomeBackReward_ && !Data.ReturnRewardRecieved; }
  void WriteStreak(SaveFile& save);
  void SetupNotifications() const;
  Engine::Routine OnMetagameLoaded(bool newGame);
  Engine::Routine GiveReward();
  Engine::Routine GiveWelcomeBackReward();
  Engine::Routine ShowDailyRewards();

  std::optional<RewardGroupDefinition> welcomeBackReward_;
  int64_t lastCheck_ = 0, lastVisit_ = 0;  // local times in ticks of 100 nanoseconds
  bool receivedToday_ = false, metagameLoaded_ = false, isWaitingForUnlock_ = true;
};

}  // namespace Vantorel::Museum
