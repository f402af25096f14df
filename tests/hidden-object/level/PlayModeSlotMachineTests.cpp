/*
 * Checks which hard modes a level offers and how the slot machine scrolls through them.
 * GetHardPlayModes supplies a list in random order, and PlayModeSlotMachine shows modes on evenly
 * spaced lines that move until it is stopped. Both draw from a seeded random generator, so runs
 * are repeatable.
 */
#include <gtest/gtest.h>

#include <set>

#include "hidden-object/level/rules/PlayModeSlotMachine.h"

namespace HiddenObject {
namespace {

using enum PlayMode;

TEST(PlayModeSlotMachine, HigherLevelsAddHarderModes) {
  // In order of unlocking: a level offers the first `count` of these, so a new mode must be
  // inserted at its place.
  const PlayMode byArrival[] = {MIRROR, UPSIDE_DOWN, RACE,     NIGHT,         SHADOW, TEXT,
                                MIXED,  SWITCH,      BACKWARD, INVISIBLE_INK, ANAGRAM};
  Engine::Random random(1);
  for (const auto& [level, count] : {std::pair{10, 4},
                                     {25, 4},
                                     {30, 5},
                                     {35, 6},
                                     {40, 7},
                                     {45, 8},
                                     {60, 8},
                                     {65, 9},
                                     {70, 9},
                                     {75, 10},
                                     {80, 11},
                                     {500, 11}}) {
    const std::vector<PlayMode> modes = GetHardPlayModes(level, random);
    EXPECT_EQ(std::set(modes.begin(), modes.end()), std::set(byArrival, byArrival + count)) << level;
    // The list has at least 7 entries. Level 10 has 4 different modes, so some of them repeat.
    EXPECT_EQ(std::ssize(modes), std::max(count, 7)) << level;
  }
}

TEST(PlayModeSlotMachine, KeepsItsWindowFullAndStopsOnTheNearestLine) {
  Engine::Random random(2);
  PlayModeSlotMachine slotMachine(80, 450, random);
  for (int frame = 0; frame < 300; ++frame) {
    // Every seventh frame is long, to check that a large jump doesn't leave gaps in the window.
    slotMachine.Scroll(frame % 7 == 0 ? 0.3f : 0.016f);
    const auto lines = slotMachine.LinesWithPlayModes();
    // Lines are 90 apart, so the one nearest to the middle is at most 45 away. The rest is
    // tolerance for float errors.
    ASSERT_LE(std::abs(lines[3].y), 45.01f);
    for (size_t i = 1; i < lines.size(); ++i) {
      ASSERT_NEAR(lines[i - 1].y - lines[i].y, 90, 0.01f);
      // Equal neighbours are tolerated in the first 11 frames.
      if (frame > 10) {
        ASSERT_NE(lines[i - 1].playMode, lines[i].playMode);
      }
    }
  }
  // Must be read before stopping, which moves this line to exactly 0.
  const PlayMode nearest = slotMachine.LinesWithPlayModes()[3].playMode;
  EXPECT_EQ(slotMachine.StopAtNearestPlayMode(), nearest);
  EXPECT_EQ(slotMachine.LinesWithPlayModes()[3].y, 0);
}

TEST(PlayModeSlotMachine, NamesModesInTitleCase) {
  EXPECT_EQ(DisplayName(INVISIBLE_INK), "Invisible Ink");
  EXPECT_EQ(DisplayName(RACE), "Race");
}

}  // namespace
}  // namespace HiddenObject
