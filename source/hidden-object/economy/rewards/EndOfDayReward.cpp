#include "hidden-object/economy/rewards/EndOfDayReward.h"

namespace HiddenObject {
namespace {

constexpr int kChoicesOfADay = 5;
constexpr size_t kPrizesOfAChapter = 3;

std::vector<EndOfDayReward> Prizes() {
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

EndOfDayReward EndOfDayReward::DrawForDay(Engine::Random& random) {
  return Prizes()[random.Below(kChoicesOfADay)];
}

std::vector<EndOfDayReward> EndOfDayReward::DrawForChapter(Engine::Random& random) {
  std::vector<EndOfDayReward> prizes = Prizes();
  random.Shuffle(prizes);
  prizes.resize(kPrizesOfAChapter);
  return prizes;
}

}  // namespace HiddenObject
