#include "hidden-object/economy/rewards/EndOfDayReward.h"

namespace HiddenObject {
namespace {

constexpr int kNumberOfDayRewards = 5;
constexpr size_t kRewardsPerChapter = 3;

// The first kNumberOfDayRewards can also be won at the end of a day, the others only at the end of a chapter.
std::vector<EndOfDayReward> AllRewards() {
  using namespace RewardType;
  using enum SoundCatalogue::VORU_END_OF_DAY;
  return {{{3, kFlashlight}, FLASHLIGHT},
          {{5, kHint}, HINT},
          {{50, kEnergy}, ENERGY},
          {{1, kUnlimitedEnergy}, UNLIMITED_ENERGY},
          {{120, kCoins}, COINS},
          {{3, kKeys}},
          {{3, kScanner}}};
}

}  // namespace

EndOfDayReward EndOfDayReward::PickRandomRewardForDay(Engine::Random& random) {
  return AllRewards()[random.Below(kNumberOfDayRewards)];
}

std::vector<EndOfDayReward> EndOfDayReward::PickRandomRewardsForChapter(Engine::Random& random) {
  std::vector<EndOfDayReward> rewards = AllRewards();
  random.Shuffle(rewards);
  rewards.resize(kRewardsPerChapter);
  return rewards;
}

}  // namespace HiddenObject
