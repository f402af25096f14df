/*
 * Checks the rules for boosters and for the coins of a coin hunt: the order and unlocking of the
 * slots, how long a booster lasts, and where coins lie and how visible they are. Most need just
 * numbers and a seeded random generator, and BoosterDuration reads its values from ConfApi.
 */
#include <set>

#include "hidden-object/core/state/BoosterSlots.h"
#include "hidden-object/level/rules/BoosterDuration.h"
#include "hidden-object/level/rules/HuntCoins.h"
#include "support/TestWorld.h"

using namespace Engine;
using namespace HiddenObject;
using enum PowerUpType;

TEST(BoosterSlots, SwapsTwoSlotsAndRejectsAnInvalidOne) {
  BoosterSlots slots;
  slots.Swap(1, 4);
  EXPECT_EQ(slots[1].type, TIME);
  EXPECT_EQ(slots[4].type, FLASHLIGHT);
  // An invalid slot must be noticed before anything is moved, so slot 0 keeps its content.
  EXPECT_THROW(slots.Swap(0, 8), std::out_of_range);
  EXPECT_EQ(slots[0].type, KEYS);
}

TEST(BoosterSlots, BoosterButtonsUnlockWithTheirTutorialOrTheScanners) {
  Vantorel::RenovationGame::TimelineAPI timeline;
  timeline.hintTutorial = 1;
  timeline.keysTutorial = 4;
  timeline.flashlightTutorial = 12;
  timeline.scannerTutorial = 9;
  // Slot 1 opens at level 9 with the scanner tutorial, although the flashlight tutorial is at 12.
  // Each slot is tested one level before and at its level.
  for (const auto& [slot, level] : {std::pair{6, 1}, {0, 4}, {1, 9}, {2, 9}}) {
    EXPECT_FALSE(BoosterSlots::IsUnlocked(slot, level - 1, timeline)) << slot;
    EXPECT_TRUE(BoosterSlots::IsUnlocked(slot, level, timeline)) << slot;
  }
}

TEST(BoosterDuration, IsLongerForTheFlashlightInItsTutorial) {
  TestWorld stage;
  ConfApi& conf = ConfApi::Instance();
  conf.Set(Conf::keysInterval, 1.5f);
  conf.Set(Conf::numOfKeysItems, 3);
  conf.Set(Conf::flashlightPowerUpDuration, 7);
  // The keys have no duration setting of their own; it results from the interval and the number of
  // items.
  EXPECT_EQ(BoosterDuration(KEYS, conf, TutLevel::NONE), 4);
  EXPECT_EQ(BoosterDuration(FLASHLIGHT, conf, TutLevel::NONE), 7);
  EXPECT_EQ(BoosterDuration(FLASHLIGHT, conf, TutLevel::FLASHLIGHT), 12);
}

TEST(HuntCoins, AreVisibleAndKeepTheirDistance) {
  Random random(1);
  // The picture has 2000 x 1000 pixels, and only the part within `inView` is visible. Coins must be in the
  // area `allowed`, which is the visible part of the picture without a margin at each edge.
  const Rect inView{300, -100, 2000, 1200}, allowed{350, 50, 1550, 900};
  for (int round = 0; round < 20; ++round) {
    const auto places = ScatterCoins(12, 100, {2000, 1000}, inView, {}, random);
    ASSERT_EQ(places.size(), 12u);
    for (const Vec2& place : places) {
      EXPECT_TRUE(allowed.Contains(place));
      // The one match is the coin itself, at a distance of 0.
      EXPECT_EQ(std::ranges::count_if(places, [&](Vec2 other) { return glm::distance(place, other) < 100; }),
                1);
    }
  }
  // So many coins can't keep 100 apart in 300 x 300, so the distance is given up rather than the
  // number.
  const auto tooManyCoins = ScatterCoins(200, 100, {300, 300}, {0, 0, 300, 300}, {}, random);
  EXPECT_EQ(tooManyCoins.size(), 200u) << "all coins are placed even if there isn't enough space";
}

TEST(HuntCoins, StayInsideTheGivenAreas) {
  Random random(1);
  const Rect shelf{200, 600, 1500, 100};
  for (const Vec2& place : ScatterCoins(6, 100, {2000, 1000}, {0, 0, 2000, 1000}, {shelf}, random))
    EXPECT_TRUE(shelf.Contains(place));
}

TEST(HuntCoins, HaveAnOpacityOfAtLeastTwentyPercent) {
  Random random(1);
  // The range reaches from 20 below the percentage to 19 above, limited to 20 to 99. For 10 that
  // is -10 to 29, cut to 20 to 29, and for 0 only 20 remains.
  for (const auto& [percent, low, high] : {std::tuple{55, 35, 74}, {10, 20, 29}, {95, 75, 99}, {0, 20, 20}}) {
    std::set<int> drawn;
    for (int i = 0; i < 1000; ++i) drawn.insert(RoundToInt(RandomCoinOpacity(percent, random) * 100));
    EXPECT_EQ(*drawn.begin(), low);
    EXPECT_EQ(*drawn.rbegin(), high);
  }
}
