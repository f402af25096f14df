/*
 * Holds the rules of the wheel without any drawing: the layout of the segments, the choice of the
 * winner and the moments when the pointer flicks. The winner is an index into the array from
 * MakeWheelSegments, so the index constants below depend on the order of that array.
 */
#include "hidden-object/economy/wheel/WheelRules.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

// Both limits are inclusive: 0 to 10 wins unlimited energy (11 of 100 values), 11 to 30 a booster
// (20 values) and the rest a common prize (69 values).
constexpr int kHighestPercentForUnlimitedEnergy = 10, kHighestPercentForBoosters = 30;
constexpr size_t kUnlimitedEnergySegment = 0;
constexpr std::array<size_t, 2> kBoosterSegments{2, 4};
constexpr std::array<size_t, 5> kCommonSegments{1, 3, 5, 6, 7};

constexpr float kSegmentAngle = 45;
constexpr float kSlowPhaseStart = 0.56f;  // fraction of the spin's duration
// While the wheel is fast, the pointer flicks each time this percentage of the spin's duration has passed.
constexpr int kPercentBetweenFlicks = 4;

}  // namespace

WheelSegments MakeWheelSegments(const WheelConf& prizeAmounts) {
  using namespace RewardType;
  // Each angle is the index times kSegmentAngle, for example 3 * 45 = 135.
  return {{{"Unlimited Energy", 0, {prizeAmounts.unEnergy, kUnlimitedEnergy}},
           {"Coins", 45, {prizeAmounts.coinsTR, kCoins}},
           {"Flashlight Booster", 90, {prizeAmounts.flashlight, kFlashlight}},
           {"Coins", 135, {prizeAmounts.coinsBR, kCoins}},
           {"Hint Booster", 180, {prizeAmounts.hint, kHint}},
           {"Coins", 225, {prizeAmounts.coinsBL, kCoins}},
           {"Energy points", 270, {prizeAmounts.energy, kEnergy}},
           {"Coins", 315, {prizeAmounts.coinsTL, kCoins}}}};
}

size_t ChooseWinningSegmentIndex(int randomPercentForPrizeValue, Engine::Random& random) {
  if (randomPercentForPrizeValue <= kHighestPercentForUnlimitedEnergy) return kUnlimitedEnergySegment;
  if (randomPercentForPrizeValue <= kHighestPercentForBoosters) return random.Pick(kBoosterSegments);
  return random.Pick(kCommonSegments);
}

bool PointerFlickTiming::ShouldFlickWheelPointer(float elapsedFraction, float wheelDegrees,
                                                 bool isPointerMoving) {
  if (elapsedFraction >= kSlowPhaseStart) {
    // Borders lie at 22.5, 67.5 and so on. For 65 degrees, 65 - 22.5 = 42.5 leaves a remainder of
    // -2.5, so the nearest border is 2.5 degrees away.
    const float angleToNearestBorder =
        std::abs(std::remainder(wheelDegrees - kSegmentAngle / 2, kSegmentAngle));
    return !isPointerMoving && angleToNearestBorder < angleThreshold_;
  }
  const int percent = Engine::RoundToInt(elapsedFraction * 100);
  // Several frames can fall into the same percent, and just the first of them may cause a flick.
  const bool isNewPercent = std::exchange(lastPercent_, percent) != percent;
  return isNewPercent && percent % kPercentBetweenFlicks == 0;
}

}  // namespace HiddenObject
