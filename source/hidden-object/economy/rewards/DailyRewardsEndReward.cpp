/*
 * Runs the claim screen as a chain of routines. PrepareContents() cuts the rewards down to those
 * that have a slot and fills the slots. PresentContents() waits until Claim() sets claimed_, then
 * counts up one reward after another in a single balance display, and PlayEnding() closes the
 * show. The rewards, amountsBefore and slots_ share one index, so their order must stay the same.
 */
#include "hidden-object/economy/rewards/DailyRewardsEndReward.h"

#include "engine/canvas/CanvasMotions.h"
#include "game-bridge/TimeChallenge.h"
#include "hidden-object/core/text/Localisation.h"

namespace HiddenObject {

using namespace Engine;
using Vantorel::RenovationGame::TimeChallenge;

namespace {

constexpr double kScaleSeconds = 0.4, kSecondsUntilHostSpeaks = 3, kSecondsToReadSum = 0.4;

Motion Grow(RectNode& group) {
  group.SetActive(true);
  return ScaleTo(group, 1.f, kScaleSeconds).From(0).Eased(Ease::BackEaseOut);
}

// The group is switched off only when the motion ends, or it would vanish at once. The callback
// holds a reference, so the group must outlive the motion.
Motion Shrink(RectNode& group) {
  return ScaleTo(group, 0.f, kScaleSeconds).Eased(Ease::BackEaseIn).OnEnd([&group] {
    group.SetActive(false);
  });
}

}  // namespace

// A challenge shows at most kMinRewards rewards, a quest at most one per item. A quest with 5
// rewards and 3 items shows 3.
size_t DailyRewardsEndReward::VisibleRewardCount() const {
  return std::min(challengeOrQuest.rewards.size(),
                  challengeOrQuest.isChallenge ? TimeChallenge::kMinRewards : items.size());
}

void DailyRewardsEndReward::PrepareContents() {
  title->SetText(Localisation::translate(challengeOrQuest.name));
  // This can only shorten the list, since the count never exceeds its size. amountsBefore keeps
  // its length, but the indexes still match because the cut is at the end.
  challengeOrQuest.rewards.resize(VisibleRewardCount());
  ShowRewards(items, challengeOrQuest.rewards);
  PrepareRewardSlots();
  After(kSecondsUntilHostSpeaks, [this] { CongratulateWithHostVoice(); });
}

void DailyRewardsEndReward::PrepareRewardSlots() {
  SequenceAnimator::Items slots;
  for (size_t i = 0; i < items.size(); ++i) {
    const bool hasReward = i < challengeOrQuest.rewards.size();
    // ShowRewards() hides only the item itself; hiding its parent removes the rest of an unused
    // slot too.
    items[i]->Self().Parent()->SetActive(hasReward);
    if (hasReward) slots.emplace_back(items[i]->Self());
  }
  slots_ = SequenceAnimator(std::move(slots), 0.5);
}

void DailyRewardsEndReward::CongratulateWithHostVoice() {
  using enum AudioManager::HostVoiceLine;
  audio->VoruSays(challengeOrQuest.isChallenge ? YOU_COMPLETED_THE_CHALLENGE : YOU_COMPLETED_THE_QUEST);
}

Routine DailyRewardsEndReward::PresentContents() {
  audio->playRewardLoop(AudioManager::REWARD_LOOPS::APPLAUSE, 0.7f);
  co_await Until([this] { return claimed_; });
  claimButton->SetInteractable(false);
  FadeTo(*claimButton, 0, 1.2);
  audio->playClick(AudioManager::CLICKS::CLAIM_REWARD);
  music_->PlayLevelCompleteMusic();
  co_await Shrink(*initialTexts);
  co_await CountUpAllRewards();
}

Routine DailyRewardsEndReward::CountUpAllRewards() {
  // Without this, reading the first entry of amountsBefore could throw.
  if (challengeOrQuest.rewards.empty()) co_return;
  constexpr size_t kFirstReward = 0;
  // Filled before it grows, so that the display doesn't appear with old contents.
  ShowBalanceBeforeReward(kFirstReward);
  co_await Grow(BalanceDisplay());
  co_await Seconds{0.2};
  for (size_t i = 0; i < challengeOrQuest.rewards.size(); ++i) co_await CountUpReward(i);
}

void DailyRewardsEndReward::ShowBalanceBeforeReward(size_t rewardIndex) {
  appliedReward->init(challengeOrQuest.amountsBefore.at(rewardIndex));
  rewardType->SetText(appliedReward->name);
  if (appliedReward->reward.type == RewardType::kFurniture) appliedReward->hideAmountText();
}

// Example: with 100 coins before and a reward of 50, the display shows 100, the slot fades out
// after rewardsDelay, and the number counts up to 150. Furniture has no number to count.
Routine DailyRewardsEndReward::CountUpReward(size_t rewardIndex) {
  ShowBalanceBeforeReward(rewardIndex);
  co_await Seconds{rewardsDelay};
  slots_.FadeOutItem(static_cast<int>(rewardIndex));
  const Reward& reward = challengeOrQuest.rewards[rewardIndex];
  const bool isFurniture = reward.type == RewardType::kFurniture;
  const bool isLastReward = rewardIndex + 1 == challengeOrQuest.rewards.size();
  if (!isFurniture) co_await CountUpDisplayedAmount(reward);
  // Only for the last reward, because the text hides the background that the following rewards
  // would still need.
  if (isFurniture && isLastReward) ShowFurnitureUnlockedText();
}

Routine DailyRewardsEndReward::CountUpDisplayedAmount(Reward addedReward) {
  const Action noCallback;
  constexpr bool kWithSound = true;
  appliedReward->increaseAmount(addedReward, noCallback, kWithSound);
  co_await Until([this] { return !appliedReward->IsAmountCountingUp(); });
  co_await Seconds{kSecondsToReadSum};
}

void DailyRewardsEndReward::ShowFurnitureUnlockedText() {
  rewardsBackground->SetActive(false);
  lockIcon->SetActive(true);
  unlockedText->SetActive(true);
  FadeTo(*unlockedText, 0.1f, 0.5).Eased(Ease::QuadEaseInOut).Loops(2).BackAndForth();
}

Routine DailyRewardsEndReward::PlayEnding() {
  if (challengeOrQuest.isChallenge) {
    co_await AskPlayerToComeBackTomorrow();
  } else {
    constexpr double kSecondsToSeeLastReward = 1.6;
    co_await Seconds{kSecondsToSeeLastReward};
  }
  music_->StopMenuMusic();
}

// The balance shrinks completely before the texts grow, so the two are never shown together.
Routine DailyRewardsEndReward::AskPlayerToComeBackTomorrow() {
  co_await Shrink(BalanceDisplay());
  rewardsBackground->SetActive(false);
  co_await Grow(*comeBackTexts);
  co_await Seconds{2};
  co_await Shrink(*comeBackTexts);
}

void DailyRewardsEndReward::OnDestroy() {
  // Ends the applause started in PresentContents(), even if the screen is destroyed before the
  // player claims.
  if (audio) audio->stopRewardLoop();
}

}  // namespace HiddenObject
