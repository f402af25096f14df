#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Shared.h"
#include "game-bridge/Currency.h"
#include "museum/data/DailyStreak.h"
#include "museum/data/save/Ticks.h"

namespace Vantorel::Museum {

// Counts the days on which the player comes back, and shows what they bring, or what an absence does.
class DailyRewardsManager : public Engine::Component, public Engine::Single<DailyRewardsManager> {
 public:
  std::string dailyRewardPanel, returnRewardPanel;  // addresses
  int maxDays = 5;
  int notificationHourOfDay = 18;
  std::string unlockCurrency;
  int unlockBalance = 2;
  FIELDS(dailyRewardPanel, returnRewardPanel, maxDays, notificationHourOfDay, unlockCurrency, unlockBalance)

  DailyRewardData Data;
  int OldRewardStreak = 0;  // as it was in the save

  bool IsLocked() const;
  // Moves the streak on by the days that have passed since that save.
  void CheckReward(const SaveFile& save);
  // For trying the rules out: logs what becomes of a streak that was saved at "2031-05-17T14:02:09".
  void CheckReward(const std::string& lastSaved, int streak);
  // Calendar days, from a local time in ticks.
  static int GetDaysSince(int64_t lastSaved) {
    return DailyStreak::DaysBetween(lastSaved, Ticks::LocalNow());
  }

  // Spare: nothing calls these at present.
  const DailyRewardData& GetData() const { return Data; }

 private:
  void OnCreate() override;
  void OnEnable() override;
  void OnCurrencyChanged(RenovationGame::Currency& currency);
  void CheckNewDay();
  void MoveOn(int daysSince, const DailyRewardData& before);
  bool IsDue() const;
  bool OwesReturnReward() const { return returnReward_ && !Data.ReturnRewardRecieved; }
  void Write(SaveFile& save);
  void SetupNotifications() const;
  Engine::Routine OnMetagameLoaded(bool newGame);
  Engine::Routine GiveReward();
  Engine::Routine GiveReturnReward();

  std::optional<RewardGroupDefinition> returnReward_;
  int64_t lastCheck_ = 0, lastVisit_ = 0;  // in ticks
  bool recievedToday_ = false, metagameLoaded_ = false, awaitsUnlock_ = true;
};

}  // namespace Vantorel::Museum
