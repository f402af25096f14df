#include "hidden-object/economy/rewards/EndOfDayReward.h"

namespace HiddenObject {
namespace {

constexpr int kNumberOfDayPrizes = 5;
constexpr size_t kPrizesPerChapter = 3;

// The first kNumberOfDayPrizes can also be won at the end of a day, the others only at the end of a chapter.
std::vector<EndOfDayReward> AllPrizes() {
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
  return AllPrizes()[random.Below(kNumberOfDayPrizes)];
}

std::vector<EndOfDayReward> EndOfDayReward::PickRandomRewardsForChapter(Engine::Random& random) {
  std::vector<EndOfDayReward> prizes = AllPrizes();
  random.Shuffle(prizes);
  prizes.resize(kPrizesPerChapter);
  return prizes;
}

}  // namespace HiddenObject
