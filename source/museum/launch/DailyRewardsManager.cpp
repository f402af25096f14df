#include "museum/launch/DailyRewardsManager.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/text/Localization.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/SequenceExecutor.h"
#include "museum/scripting/intents/TaskIntents.h"
#include "ui/VtUserInterface.h"
#include "utils/LocalTime.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;
using namespace Zelbrook::Vtui;

namespace {

constexpr int kHoursPerDay = 24, kRepeatHours = 60;

// Waits until no other activity, such as an open window, is on top of this one. Tutorials in the museum are
// ignored.
auto UntilNoWindowInterrupts(const ScopedActivity& activity) {
  return Until([&activity] { return activity.IsTopActivityApartFromTutorials(); });
}

}  // namespace

void DailyRewardsManager::OnCreate() {
  MetagameApi& museumApi = RenovationGameApi::Metagame();
  museumApi.PreGameCoroutines.push_back(
      [self = Ref(*this)](bool newGame) { return self->OnMetagameLoaded(newGame); });
  museumApi.CurrencyChanged.Subscribe(*this, &DailyRewardsManager::OnCurrencyChanged);

  SaveSections& sections = SaveSections::Current();
  sections.Writing.Subscribe(*this, &DailyRewardsManager::WriteStreak);
  sections.DailyRewards.Subscribe(*this, [this](const SaveFile& save) { CheckReward(save); });
}

void DailyRewardsManager::OnEnable() {
  StartRoutine(GiveReward());
}

bool DailyRewardsManager::IsLocked() const {
  return BalanceManager::GetBalance(unlockCurrency) < unlockBalance;
}

void DailyRewardsManager::OnCurrencyChanged(Currency&) {
  if (IsLocked() || !std::exchange(isWaitingForUnlock_, false)) return;
  UpdateStreakOnNewDay();
  Data.RewardsStreak = 1;
}

// Writes the streak into each save. Until the player has received the reward for coming back, the save keeps
// the date and the streak from before the absence, so the reward is offered again after a restart.
void DailyRewardsManager::WriteStreak(SaveFile& save) {
  UpdateStreakOnNewDay();
  save.DailyRewardData = Data;
  if (!HasUnclaimedWelcomeBackReward()) return;
  save.LocalTimestamp = lastVisit_;
  save.DailyRewardData.RewardsStreak = OldRewardStreak;
}

void DailyRewardsManager::CheckReward(const SaveFile& loadedSave) {
  lastVisit_ = loadedSave.LocalTimestamp;
  SetupNotifications();
  isWaitingForUnlock_ = IsLocked();
  UpdateStreak(GetDaysSince(loadedSave.LocalTimestamp), loadedSave.DailyRewardData);
}

// Updates the streak if a new day has begun, because the game may run past midnight or stay in the background
// for days.
void DailyRewardsManager::UpdateStreakOnNewDay() {
  const int daysSince = GetDaysSince(lastCheck_);
  if (!metagameLoaded_ || daysSince <= 0 || HasUnclaimedWelcomeBackReward()) return;
  lastVisit_ = lastCheck_;
  UpdateStreak(daysSince, Data);
}

void DailyRewardsManager::UpdateStreak(int daysSinceLastVisit, const DailyRewardData& previousStreak) {
  ReportInformation("{} days since last saved", daysSinceLastVisit);
  lastCheck_ = LocalNowInTicks();
  receivedToday_ = daysSinceLastVisit <= 0;
  auto rewards = MetagameSettings::Current().RenovationGameData()->ReturnRewards;
  std::erase_if(rewards, [](const auto& reward) { return !RenoDatabase::RewardGroup(reward.RewardGroupId); });
  const auto* earned = DailyStreak::RewardForAbsence(daysSinceLastVisit, rewards);
  welcomeBackReward_ =
      earned ? std::optional(*RenoDatabase::RewardGroup(earned->RewardGroupId)) : std::nullopt;
  OldRewardStreak = previousStreak.RewardsStreak;
  Data = DailyStreak::StreakAfterReturn(daysSinceLastVisit, previousStreak, maxDays);
}

void DailyRewardsManager::CheckReward(const std::string& lastSaved, int streak) {
  const auto time = Zelbrook::Utils::ParseLocalTime(lastSaved);
  if (!time) return ReportError("\"{}\" is no date", lastSaved);
  const int daysSince = GetDaysSince(TicksFromTime(DateTime(time->time_since_epoch())));
  ReportInformation("The streak is {}",
                    DailyStreak::StreakAfterReturn(daysSince, {streak}, maxDays).RewardsStreak);
}

void DailyRewardsManager::SetupNotifications() const {
  const auto& schedule = RenovationGameApi::Metagame().RequestScheduleNotification;
  if (!schedule) return;
  const int64_t minuteOfDay = LocalNowInTicks() % Ticks::kPerDay / (60 * Ticks::kPerSecond);
  const float hours =
      static_cast<float>(kHoursPerDay + notificationHourOfDay) - static_cast<float>(minuteOfDay) / 60;
  schedule(Localized("Daily Reward"), Localized("Your daily reward is ready to be claimed!"), hours,
           "ico_happy",
           /*repeat=*/false, kRepeatHours);
}

Routine DailyRewardsManager::OnMetagameLoaded(bool newGame) {
  metagameLoaded_ = true;
  lastCheck_ = LocalNowInTicks();
  if (newGame) Data.RewardsStreak = 1;
  return GiveReward();
}

bool DailyRewardsManager::CanGiveReward() const {
  return metagameLoaded_ && !IsLocked() &&
         !(receivedToday_ && Data.RewardsStreak == Data.ClaimedRewardStreak);
}

Routine DailyRewardsManager::GiveReward() {
  if (!CanGiveReward()) co_return;
  co_await NextFrame{};
  ScopedActivity giftActivity;
  co_await giftActivity.BeginWhenAllowed(PlayerActivity::Gift);
  // A second run of this routine may have given the reward, because it also starts when the player returns
  // from a level.
  const bool wasGivenDuringWait = !CanGiveReward();
  if (wasGivenDuringWait) co_return;
  if (HasUnclaimedWelcomeBackReward()) {
    co_await GiveWelcomeBackReward();
    co_await UntilNoWindowInterrupts(giftActivity);
  }
  co_await ShowDailyRewards();
}

Routine DailyRewardsManager::ShowDailyRewards() {
  const auto openingArguments = std::make_shared<UiAwaitCloseIntent>();
  if (!Screens::Open(Screens::Find(dailyRewardPanel), openingArguments)) co_return;
  const auto& screenIsClosed = openingArguments->Yield;
  co_await screenIsClosed;
  receivedToday_ = true;
  Progression::Save(/*saveRemote=*/true, /*force=*/true);
}

// Adds the reward to the player's balances before the screen shows it. The new balances are saved together
// with the flag ReturnRewardRecieved, so the reward can't be lost or given twice.
Routine DailyRewardsManager::GiveWelcomeBackReward() {
  const auto rewards = std::make_shared<RewardsIntent>(*welcomeBackReward_);
  Progression::SaveOnceAfter([&] {
    Data.ReturnRewardRecieved = true;
    rewards->Claim();
    Progression::Save(/*saveRemote=*/true, /*force=*/true);
  });
  return Screens::OpenAndWait(Screens::Find(returnRewardPanel), rewards);
}

}  // namespace Vantorel::Museum
