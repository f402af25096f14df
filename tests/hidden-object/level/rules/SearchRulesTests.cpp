/*
 * Checks the rules of searching for items, without a scene. ItemsToFindQueue deals items into
 * slots, TapRules judges taps, and PlayModeSchedule decides when a mode changes the picture or the
 * tray. The rest covers text and layout: words in invisible ink, the scale of a scene and the
 * hyphenation of names. The stateful classes depend on the order of calls, so their tests are
 * written as short sequences.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "hidden-object/level/rules/Hyphenation.h"
#include "hidden-object/level/rules/InvisibleInkWord.h"
#include "hidden-object/level/rules/ItemsToFindQueue.h"
#include "hidden-object/level/rules/LevelLayout.h"
#include "hidden-object/level/rules/PlayModeSchedule.h"
#include "hidden-object/level/rules/TapRules.h"

using namespace Engine;
using namespace HiddenObject;
using testing::ElementsAre;
using testing::IsEmpty;
using enum PlayMode;
using Penalty = TapRules::Penalty;

TEST(ItemsToFindQueue, RefillsFreedSlotsUntilNothingWaits) {
  ItemsToFindQueue queue(10, 6);
  EXPECT_THAT(queue.FillFreeSlots(NORMAL), ElementsAre(0, 1, 2, 3, 4, 5));
  // Ten items for six slots leave four waiting, so the first four finds refill their slot and
  // later ones leave it empty. Marking an item found and freeing its slot are separate steps.
  for (int find = 0; find < 10; ++find) {
    const int slot = queue.SlotsWithUnfoundItems().back();
    ASSERT_TRUE(queue.TryMarkFound(slot));
    EXPECT_THAT(queue.FillFreeSlots(NORMAL), IsEmpty())
        << "the slot is occupied until the object has arrived";
    queue.FreeSlotOfFoundItem(slot);
    EXPECT_EQ(queue.FillFreeSlots(NORMAL), find < 4 ? std::vector{slot} : std::vector<int>{});
  }
  EXPECT_EQ(queue.NumberOfItemsNotArrivedInSlots(), 0);
  EXPECT_THAT(ItemsToFindQueue(4, 6).FillFreeSlots(NORMAL), ElementsAre(0, 1, 2, 3));
}

TEST(ItemsToFindQueue, AFoundItemCannotBeFoundAgain) {
  ItemsToFindQueue queue(2, 3);
  queue.FillFreeSlots(NORMAL);
  EXPECT_TRUE(queue.TryMarkFound(0));
  EXPECT_FALSE(queue.TryMarkFound(0));
  // Two items fill slots 0 and 1, so slot 2 is empty.
  EXPECT_FALSE(queue.TryMarkFound(2));
  EXPECT_THAT(queue.SlotsWithUnfoundItems(), ElementsAre(1));
  EXPECT_EQ(queue.FoundItemCount(), 1);
  // A found item still counts until its slot is freed.
  EXPECT_EQ(queue.NumberOfItemsNotArrivedInSlots(), 2);
}

TEST(ItemsToFindQueue, MixedModeAlternatesBetweenPicturesNamesAndSilhouettes) {
  ItemsToFindQueue queue(5, 2);
  std::vector<PlayMode> forms;
  while (queue.HasWaitingItems()) {
    for (const int slot : queue.FillFreeSlots(MIXED)) forms.push_back(queue.EntryAt(slot)->displayMode);
    queue.TryMarkFound(1);
    queue.FreeSlotOfFoundItem(1);
  }
  // The form follows the order in which items are dealt, not the slot: slot 1 shows TEXT, SHADOW,
  // NORMAL and TEXT in turn.
  EXPECT_THAT(forms, ElementsAre(NORMAL, TEXT, SHADOW, NORMAL, TEXT));
}

TEST(ItemsToFindQueue, OnlyASecondAttemptInALargeSceneAvoidsEarlierItems) {
  // With 8 items to find, 19 in the scene are enough and 18 are not.
  EXPECT_TRUE(ShouldUseDifferentItemsThanFirstPlay(1, 19, 8));
  EXPECT_FALSE(ShouldUseDifferentItemsThanFirstPlay(1, 18, 8));
  EXPECT_FALSE(ShouldUseDifferentItemsThanFirstPlay(0, 40, 8));
  EXPECT_FALSE(ShouldUseDifferentItemsThanFirstPlay(2, 40, 8));
}

TEST(TapRules, SmallItemsGetALargerHitArea) {
  const std::pair<Vec2, Vec2> cases[] = {
      {{80, 70}, {100, 100}}, {{120, 60}, {120, 100}}, {{300, 200}, {300, 200}}, {{200, 20}, {100, 100}}};
  for (const auto& [item, hit] : cases) EXPECT_EQ(TapRules::HitAreaSize(item), hit) << item.x;
}

TEST(TapRules, ATapSelectsTheNearestOfOverlappingItems) {
  const Rect rects[] = {{0, 0, 100, 100}, {60, 0, 100, 100}};
  // Both rectangles contain the point. It is 20 from the centre of the first and 40 from that of
  // the second; at x = 90 it is the other way round.
  EXPECT_EQ(TapRules::FindNearest(rects, {70, 50}), 0);
  EXPECT_EQ(TapRules::FindNearest(rects, {90, 50}), 1);
  EXPECT_EQ(TapRules::FindNearest(rects, {90, 150}), std::nullopt);
}

TEST(TapRules, AFingerMayMoveSlightlyDuringATap) {
  const struct {
    float slip;
    Vec2 screen;
    bool steady;
  } cases[] = {{4.9f, {1280, 720}, true},
               {5, {1280, 720}, false},
               {4.9f, {640, 360}, true},
               {7.4f, {2400, 1080}, true},
               {7.5f, {2400, 1080}, false}};
  for (const auto& c : cases)
    EXPECT_EQ(TapRules::IsPreciseTap({0, 0}, {c.slip, 0}, c.screen), c.steady) << c.slip;
}

TEST(TapRules, EveryFourthMissCostsTime) {
  TapRules tapRules;
  std::vector<int> penalised;
  for (int miss = 1; miss <= 14; ++miss) {
    // Three misses are free and the fourth costs time. The reset after miss 10 discards misses 9
    // and 10, so the next penalty falls on 14 instead of 12.
    if (tapRules.CountWrongTap(3) == Penalty::TimePenalty) penalised.push_back(miss);
    if (miss == 10) tapRules.ResetWrongTaps();
  }
  EXPECT_THAT(penalised, ElementsAre(4, 8, 14));
  // The reset doesn't touch the total.
  EXPECT_EQ(tapRules.wrongClicksCount(), 14);
}

TEST(TapRules, WithoutAClockOnlyScatteredMissesBlockThePlayer) {
  TapRules tapRules;
  const Vec2 screen{1280, 720};
  // Misses close together, here within 19 pixels, don't add up.
  for (int i = 0; i < 20; ++i)
    EXPECT_EQ(tapRules.CountWrongTapInUntimedLevel({100 + i, 100}, screen), Penalty::None);
  for (int i = 2; i <= 5; ++i)
    EXPECT_EQ(tapRules.CountWrongTapInUntimedLevel({100 * i, 100}, screen), Penalty::None);
  // After misses at 200, 300, 400 and 500, this one locks the player. The count then begins anew,
  // so the next miss is harmless.
  EXPECT_EQ(tapRules.CountWrongTapInUntimedLevel({600, 100}, screen), Penalty::SpamLock);
  EXPECT_EQ(tapRules.CountWrongTapInUntimedLevel({700, 100}, screen), Penalty::None);
}

TEST(PlayModeSchedule, FlipsThePictureOnceHalfwayThroughTheLevel) {
  // 2.5 minutes are 150 seconds, and 30 less gives 120.
  EXPECT_EQ(PlayModeSchedule::ElapsedSecondsWhenLevelPictureFlips(2.5f, 30), 120);
  PlayModeSchedule schedule(UPSIDE_DOWN);
  EXPECT_EQ(schedule.InitialDisplayModeOfItemTray(), NORMAL);
  EXPECT_FALSE(schedule.ShouldFlipLevelPictureNow(0.49f));
  EXPECT_TRUE(schedule.ShouldFlipLevelPictureNow(0.5f));
  // Taking the pending flip also clears it, and the flip doesn't become due a second time.
  EXPECT_EQ(schedule.PopPendingLevelPictureFlip(), Flip::VERTICAL);
  EXPECT_FALSE(schedule.ShouldFlipLevelPictureNow(1));
  EXPECT_EQ(schedule.PopPendingLevelPictureFlip(), std::nullopt);
  EXPECT_FALSE(PlayModeSchedule(NIGHT).ShouldFlipLevelPictureNow(1));
}

TEST(PlayModeSchedule, SwitchesToNamesThenSilhouettesByThirds) {
  PlayModeSchedule schedule(SWITCH);
  EXPECT_FALSE(schedule.IsNextModeDue(0.32f));
  EXPECT_TRUE(schedule.IsNextModeDue(1 / 3.f));
  EXPECT_EQ(schedule.SwitchToNextMode(), TEXT);
  // After the first switch the same question refers to the next third. IsNextModeDue just tells;
  // SwitchToNextMode makes the change and returns nothing once SHADOW is reached.
  EXPECT_FALSE(schedule.IsNextModeDue(0.65f));
  EXPECT_TRUE(schedule.IsNextModeDue(2 / 3.f));
  EXPECT_EQ(schedule.SwitchToNextMode(), SHADOW);
  EXPECT_EQ(schedule.SwitchToNextMode(), std::nullopt);
  EXPECT_FALSE(PlayModeSchedule(MIXED).IsNextModeDue(1));
}

TEST(InvisibleInkWord, HidesEverySecondInnerLetter) {
  const std::pair<const char*, const char*> cases[] = {
      {"Lamp", "L<alpha=#00>a<alpha=#FF>m<alpha=#FF>p"},
      {"Käfer", "K<alpha=#00>ä<alpha=#FF>f<alpha=#00>e<alpha=#FF>r"},
      {"Ox", "O<alpha=#FF>x"},
      {"X", "X"}};
  for (const auto& [name, first] : cases) EXPECT_EQ(InvisibleInkWord(name, 10).NextFadeInStep(), first);
}

TEST(InvisibleInkWord, EndsFullyVisible) {
  for (const auto& [seconds, steps] : {std::pair{17, 86}, {12, 64}}) {
    InvisibleInkWord word("Key", seconds);
    std::string last;
    int taken = 0;
    // The text of the final step must have no hidden letter left, since it is the one that
    // remains.
    for (; !word.IsFullyVisible(); ++taken) last = word.NextFadeInStep();
    EXPECT_EQ(taken, steps);
    EXPECT_EQ(last, "K<alpha=#FF>e<alpha=#FF>y");
  }
}

TEST(LevelLayout, ASceneFillsTheViewUnlessThatHidesItems) {
  const Vec2 scene{2000, 1000}, inner = SizeOfAreaToKeepVisible(scene, {});
  // The expected scale is the smaller of two: the one that fills the view and the one that keeps
  // the inner area visible. At 840 x 1000, filling needs 1000 / 1000 = 1, but an inner width of
  // 1680 allows just 840 / 1680 = 0.5.
  EXPECT_FLOAT_EQ(UnzoomedScale({1800, 1000}, scene, inner), 1);
  EXPECT_FLOAT_EQ(UnzoomedScale({840, 1000}, scene, inner), 0.5f);
  EXPECT_FLOAT_EQ(UnzoomedScale({3000, 860}, scene, inner), 1);
  // The item ends at x = 1950, 950 from the centre, so the area widens to 2 * 950 = 1900 and the
  // scale is 950 / 1900 = 0.5.
  const Vec2 withItemInStrip = SizeOfAreaToKeepVisible(scene, {{1800, 500, 150, 100}});
  EXPECT_FLOAT_EQ(UnzoomedScale({950, 1000}, scene, withItemInStrip), 0.5f);
}

TEST(Hyphenation, DividesLongWordsAtASyllable) {
  // Ten letters stay whole. In a name of several words just the long one is divided, and a name
  // that already has a hyphen is left as it is.
  for (const auto& [name, divided] : {std::pair{"typewriter", "typewriter"},
                                      {"Vorhängeschloss", "Vorhänge-\nschloss"},
                                      {"Tennisschläger", "Tennis-\nschläger"},
                                      {"old screwdriver", "old screw-\ndriver"},
                                      {"porte-monnaie", "porte-monnaie"}}) {
    EXPECT_EQ(Hyphenated(name), divided);
  }
}
