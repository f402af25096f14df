/*
 * Checks the multiplier that grows with each found item and falls when its bar runs empty.
 * IncreaseForFoundItem raises it and refills the bar, DrainBar takes time away, and
 * multiplierBonus keeps a running sum that later drops don't reduce.
 */
#include <gtest/gtest.h>

#include "hidden-object/level/rules/BonusMultiplier.h"

using namespace HiddenObject;

TEST(BonusMultiplier, IncreasesUpToTenAndAddsUpTheBonus) {
  BonusMultiplier bonus;
  // The multiplier starts at 0 but scores as 1, hence the two ones.
  for (int scoredWith : {1, 1, 2, 3, 4}) {
    EXPECT_EQ(bonus.scoreMultiplier(), scoredWith);
    bonus.IncreaseForFoundItem();
  }
  // The step from 0 to 1 adds nothing to the bonus.
  EXPECT_EQ(bonus.multiplierBonus(), 2 + 3 + 4 + 5);
  for (int i = 0; i < 6; ++i) bonus.IncreaseForFoundItem();
  EXPECT_EQ(bonus.multiplier(), 10);
  // The last find adds 10 again although the multiplier no longer grows.
  EXPECT_EQ(bonus.multiplierBonus(), 14 + 6 + 7 + 8 + 9 + 10 + 10);
}

TEST(BonusMultiplier, DecreasesWhenTheBarIsEmpty) {
  BonusMultiplier bonus;
  bonus.bonusDuration = 8;
  for (int i = 0; i < 3; ++i) bonus.IncreaseForFoundItem();
  bonus.DrainBar(6);
  EXPECT_FLOAT_EQ(bonus.BarFillFraction(), 0.25f);
  bonus.IncreaseForFoundItem();
  // An empty bar costs one step and is refilled, but from 2 the multiplier falls straight to 0,
  // where draining ends.
  for (int left : {3, 2, 0}) {
    EXPECT_FLOAT_EQ(bonus.BarFillFraction(), 1);
    bonus.DrainBar(8);
    EXPECT_EQ(bonus.multiplier(), left);
  }
  EXPECT_FALSE(bonus.IsDraining());
  EXPECT_EQ(bonus.BarFillFraction(), 0);
  // The sum is 2 + 3 + 4 from the four finds.
  EXPECT_EQ(bonus.multiplierBonus(), 9);
}

TEST(BonusMultiplier, IsConstantIfLockedOrAlwaysAtItsMaximum) {
  using enum BonusMultiplier::Behaviour;
  for (const auto& [behaviour, multiplier] : {std::pair{Locked, 1}, {AlwaysMax, 10}}) {
    BonusMultiplier bonus;
    bonus.ResetForLevel(behaviour);
    EXPECT_FALSE(bonus.IncreaseForFoundItem());
    bonus.DrainBar(60);
    EXPECT_EQ(bonus.scoreMultiplier(), multiplier);
    EXPECT_EQ(bonus.multiplierBonus(), 0);
  }
}
