#include "museum/interface/side/UiDailyRewardBase.h"

#include "engine/canvas/CanvasMotions.h"
#include "museum/launch/DailyRewardsManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSwell = 1.1f;
constexpr double kSwellSeconds = 0.6;

}  // namespace

bool UiDailyRewardBase::Init(const std::vector<RewardDefinition>&, int day, bool isMax) {
  const DailyRewardsManager& manager = *DailyRewardsManager::Instance();
  const int streak = manager.Data.RewardsStreak, claimed = manager.Data.ClaimedRewardStreak;
  const bool toClaim = DailyStreak::CanClaimReward(day, manager.Data, manager.OldRewardStreak);
  dayText->SetText(fmt::format("{}{}", day, isMax ? "+" : ""));
  Show(toClaim ? Look::Claimable : streak >= day && claimed >= day ? Look::Done : Look::Locked);
  return toClaim;
}

void UiDailyRewardBase::Show(Look look) {
  const bool claimable = look == Look::Claimable;
  normalBG->SetActive(!claimable);
  activeBG->SetActive(claimable);
  checkMark->SetActive(claimable);
  lockedState->SetActive(look == Look::Locked);
  pulsing_.Kill();
  if (claimable) pulsing_ = ExtraScaleTo(*pulse, kSwell, kSwellSeconds).Loops(-1).BackAndForth();
}

}  // namespace Vantorel::Museum
