/*
 * Hands the component classes of the reward and wheel screens to the registration macro in a
 * single call. A new component of these screens needs both an include above and a line in the
 * list.
 */
#include "hidden-object/economy/rewards/Components.h"

#include "engine/scene/Template.h"
#include "hidden-object/economy/rewards/BoosterRewardOverlay.h"
#include "hidden-object/economy/rewards/CoinRewardOverlay.h"
#include "hidden-object/economy/rewards/DailyRewardsEndReward.h"
#include "hidden-object/economy/rewards/FeatureUnlockInfoPanel.h"
#include "hidden-object/economy/rewards/RewardPoolItem.h"
#include "hidden-object/economy/rewards/StoryRewardOverlays.h"
#include "hidden-object/economy/rewards/TimeChallengeEndReward.h"
#include "hidden-object/economy/rewards/TutorialEndReward.h"
#include "hidden-object/economy/wheel/RewardWheel.h"
#include "hidden-object/economy/wheel/WheelDisc.h"
#include "hidden-object/economy/wheel/WheelLightsControler.h"
#include "hidden-object/economy/wheel/WheelRewardOverlay.h"

namespace HiddenObject {

// The macro receives class names, so each of them must be declared by one of the includes.
// PrizeOverlay is not in the list: its constructor is protected, so only classes derived from it
// can be created.
void RegisterRewardComponents() {
  // One name per line, so that changes on different branches don't conflict.
  // clang-format off
  REGISTER_COMPONENTS(
      BoosterRewardOverlay,
      CoinRewardOverlay,
      DailyRewardsEndReward,
      EndOfChapterRewardOverlay,
      EndOfDayRewardOverlay,
      FeatureUnlockInfoPanel,
      RewardPoolItem,
      RewardWheel,
      TimeChallengeEndReward,
      TutorialEndReward,
      WheelDisc,
      WheelLauncher,
      WheelLightsControler,
      WheelRewardOverlay)
  // clang-format on
}

}  // namespace HiddenObject
