/*
 * Works out the state of a day's card from the saved streak and switches the card's parts to
 * match.
 */
#include "museum/interface/side/UiDailyRewardBase.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/launch/DailyRewardsManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kPulseScale = 1.1f;
constexpr double kPulseSeconds = 0.6;

}  // namespace

bool UiDailyRewardBase::Init(const std::vector<RewardDefinition>&, int day, bool isLastDay) {
  const DailyRewardsManager& manager = *DailyRewardsManager::Instance();
  const int streak = manager.Data.RewardsStreak, claimed = manager.Data.ClaimedRewardStreak;
  const bool canBeClaimed = DailyStreak::CanClaimReward(day, manager.Data, manager.OldRewardStreak);
  dayText->SetText(fmt::format("{}{}", day, isLastDay ? "+" : ""));
  // Being claimable comes first. Otherwise, with a streak of 3 and 2 claimed, day 2 is done, while
  // day 3 and day 4 are locked, because both numbers must reach the day.
  Show(canBeClaimed ? State::Claimable : streak >= day && claimed >= day ? State::Done : State::Locked);
  return canBeClaimed;
}

void UiDailyRewardBase::Show(State state) {
  const bool claimable = state == State::Claimable;
  normalBG->SetActive(!claimable);
  activeBG->SetActive(claimable);
  checkMark->SetActive(claimable);
  lockedState->SetActive(state == State::Locked);
  pulsing_.Kill();
  // The pulse repeats without end until the next Show kills it, for example through SetClaimed.
  if (claimable) pulsing_ = ExtraScaleTo(*pulse, kPulseScale, kPulseSeconds).Loops(-1).BackAndForth();
}

}  // namespace Vantorel::Museum
