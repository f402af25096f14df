/*
 * Checks the two rules behind the prize wheel: how a roll picks a winning segment, and when the
 * pointer flicks. Both run without a scene, on plain numbers and a fixed random seed.
 */
#include <gtest/gtest.h>

#include <set>

#include "hidden-object/economy/wheel/WheelRules.h"

namespace HiddenObject {
namespace {

TEST(WheelRules, TheRollDecidesHowGoodThePrizeIs) {
  const WheelSegments segments = MakeWheelSegments({});
  const std::set<std::string> boosters{"flashlight", "hint"}, common{"coins", "energy"};
  // The rolls sit on both sides of the borders: 10 is the last for unlimited energy, 11 to 30 win
  // boosters, and 31 starts the common prizes.
  const std::pair<int, std::set<std::string>> cases[]{
      {10, {"unlimitedEnergy"}}, {11, boosters}, {30, boosters}, {31, common}, {99, common}};
  Engine::Random random(1);
  for (const auto& [roll, expected] : cases) {
    std::set<std::string> won;
    // Several segments can fit one roll, so it is repeated until the set holds both prizes of a
    // group.
    for (int i = 0; i < 50; ++i) won.insert(segments[ChooseWinningSegmentIndex(roll, random)].reward.type);
    EXPECT_EQ(won, expected) << roll;
  }
}

TEST(WheelRules, ThePointerFlicksRegularlyAndLaterAtEachBorder) {
  PointerFlickTiming timing(4);
  // The order of the steps matters, since one timing object remembers the earlier ones. Going from
  // 0 to -720 is two whole turns and causes no flick, while the next 20 degrees do.
  const std::tuple<float, float, bool, bool> steps[]{{0.03f, 22.5f, false, false}, {0.04f, 0, true, true},
                                                     {0.041f, 0, false, false},    {0.6f, -720, false, false},
                                                     {0.7f, -740, false, true},    {0.7f, -742, true, false}};
  for (const auto& [elapsed, turn, isPointerMoving, flicks] : steps)
    EXPECT_EQ(timing.ShouldFlickWheelPointer(elapsed, turn, isPointerMoving), flicks)
        << elapsed << " " << turn;
}

}  // namespace
}  // namespace HiddenObject
