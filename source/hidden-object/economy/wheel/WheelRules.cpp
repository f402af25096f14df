#include "hidden-object/economy/wheel/WheelRules.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

constexpr int kLastRollOfTheBest = 10, kLastRollOfBoosters = 30;
constexpr std::array<size_t, 2> kBoosterSegments{2, 4};
constexpr std::array<size_t, 5> kCommonSegments{1, 3, 5, 6, 7};

constexpr float kSegmentAngle = 45;
constexpr float kSlowPhaseStart = 0.56f;
constexpr int kStepsOfABeat = 4;

}  // namespace

WheelSegments SegmentsFrom(const WheelConf& amounts) {
  using namespace RewardType;
  return {{{"Unlimited Energy", 0, {amounts.unEnergy, kUnlimitedEnergy}},
           {"Coins", 45, {amounts.coinsTR, kCoins}},
           {"Flashlight Booster", 90, {amounts.flashlight, kFlashlight}},
           {"Coins", 135, {amounts.coinsBR, kCoins}},
           {"Hint Booster", 180, {amounts.hint, kHint}},
           {"Coins", 225, {amounts.coinsBL, kCoins}},
           {"Energy points", 270, {amounts.energy, kEnergy}},
           {"Coins", 315, {amounts.coinsTL, kCoins}}}};
}

size_t SegmentIndexFor(int roll, Engine::Random& random) {
  if (roll <= kLastRollOfTheBest) return 0;
  return roll <= kLastRollOfBoosters ? random.Pick(kBoosterSegments) : random.Pick(kCommonSegments);
}

bool PegTiming::ShouldFlap(float elapsed, float turn, bool isFlapping) {
  if (elapsed >= kSlowPhaseStart)
    return !isFlapping && std::abs(std::remainder(turn - kSegmentAngle / 2, kSegmentAngle)) < angleThreshold_;
  const int step = Engine::RoundToInt(elapsed * 100);
  return std::exchange(lastStep_, step) != step && step % kStepsOfABeat == 0;
}

}  // namespace HiddenObject
