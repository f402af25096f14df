#pragma once

#include "engine/canvas/Button.h"
#include "hidden-object/economy/rewards/ChallengeOrQuestReward.h"
#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/TimedOverlay.h"
#include "hidden-object/presentation/kit/SequenceAnimator.h"
#include "hidden-object/presentation/sound/MusicPlayer.h"

namespace HiddenObject {

// The screen on which the player claims the rewards of a completed challenge or quest. After the tap on the
// button, it shows how each reward is added to what the player had before. The rewards are already saved when
// the screen opens. JSON template: "hidden-object/rewards/claim".
class DailyRewardsEndReward : public TimedOverlay {
 public:
  DailyRewardsEndReward() : TimedOverlay(Sound::TUTORIAL_END) {}

  Engine::Ref<Engine::Text> title, rewardType;
  std::vector<Engine::Ref<RewardPoolItem>> items;
  Engine::Ref<RewardPoolItem> appliedReward;
  Engine::Ref<Engine::RectNode> claimButton, initialTexts, applyingWrapper, comeBackTexts, rewardsBackground,
      lockIcon, unlockedText;
  double rewardsDelay = 1;
  FIELDS(title, rewardType, items, appliedReward, claimButton, initialTexts, applyingWrapper, comeBackTexts,
         rewardsBackground, lockIcon, unlockedText, rewardsDelay)

  ChallengeOrQuestReward challengeOrQuest;

  void Claim() { claimed_ = true; }
  METHODS(Claim)

 private:
  void PrepareContents() override;
  Engine::Routine PresentContents() override;
  Engine::Routine PlayEnding() override;
  void OnDestroy() override;

  Engine::RectNode& BalanceDisplay() const { return *applyingWrapper; }
  size_t VisibleRewardCount() const;
  void PrepareRewardSlots();
  void CongratulateWithHostVoice();
  void ShowBalanceBeforeReward(size_t rewardIndex);
  Engine::Routine CountUpAllRewards();
  Engine::Routine CountUpReward(size_t rewardIndex);
  Engine::Routine CountUpDisplayedAmount(Reward addedReward);
  void ShowFurnitureUnlockedText();
  Engine::Routine AskPlayerToComeBackTomorrow();

  Engine::Ref<MusicPlayer> music_ = MusicPlayer::Instance();
  SequenceAnimator slots_;
  bool claimed_ = false;
};

}  // namespace HiddenObject
