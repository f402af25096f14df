#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "hidden-object/level/rules/LevelClock.h"

using namespace HiddenObject;

namespace {

struct LevelClockTest : testing::Test {
  void Pass(double time, bool heldStill = false) {
    for (long frames = std::lround(time * 20); frames > 0; --frames)
      timeOuts += clock.AdvanceAndCheckTimeout(0.05, heldStill);
  }
  int CostOfPenalty() {
    const int before = counted.seconds();
    clock.StartAddingPenaltySeconds();
    Pass(0.8);
    return counted.seconds() - before;
  }

  LevelAttempt counted;
  int timeOuts = 0;
  LevelClock clock{counted};
};

TEST_F(LevelClockTest, CountsOnlyWhileItRunsAndNothingHoldsIt) {
  Pass(2);
  EXPECT_EQ(counted.seconds(), 0);
  clock.Start();
  Pass(0.5);
  clock.Start();
  Pass(2.5);
  EXPECT_EQ(counted.seconds(), 3);
  Pass(5, true);
  Pass(1);
  EXPECT_EQ(counted.seconds(), 4);
  clock.Pause();
  Pass(3);
  EXPECT_EQ(counted.seconds(), 4);
}

TEST_F(LevelClockTest, TimesOutOnceUntilItIsRestarted) {
  clock.maxTime = 3;
  clock.Start();
  Pass(3);
  Pass(4, true);
  EXPECT_EQ(timeOuts, 0) << "the clock stands still during a pop-up";
  Pass(1);
  EXPECT_EQ(timeOuts, 1);
  clock.Start();
  Pass(5);
  EXPECT_EQ(timeOuts, 1);
  EXPECT_EQ(counted.seconds(), 3);

  clock.Restart();
  EXPECT_EQ(counted.seconds(), 0);
  Pass(4);
  EXPECT_EQ(timeOuts, 2);
}

TEST_F(LevelClockTest, PenaltiesGrowAndBeginAgain) {
  clock.Start();
  for (int cost : {5, 5, 10, 15, 20, 5, 10}) EXPECT_EQ(CostOfPenalty(), cost);
  clock.RestartPenaltyEscalation();
  for (int cost : {15, 5, 10}) EXPECT_EQ(CostOfPenalty(), cost);

  const int before = counted.seconds();
  clock.StartAddingPenaltySeconds();
  Pass(2, true);
  EXPECT_EQ(counted.seconds(), before) << "the clock stands still during a pop-up";
}

TEST_F(LevelClockTest, APenaltyOnTopOfAnotherLeavesOneTickASecond) {
  clock.Start();
  clock.StartAddingPenaltySeconds();
  Pass(0.5);
  const int shown = counted.seconds();
  EXPECT_THAT(shown, testing::AllOf(testing::Gt(0), testing::Lt(5)));
  clock.StartAddingPenaltySeconds();
  Pass(0.8 + 3);
  EXPECT_EQ(counted.seconds(), shown + 5 + 3);
}

TEST_F(LevelClockTest, DrummingOnTheSceneNeitherStopsTheClockNorEscapesThePenalties) {
  clock.maxTime = 60;
  clock.Start();
  for (int i = 0; i < 30; ++i) {
    clock.StartAddingPenaltySeconds();
    Pass(0.3);
  }
  EXPECT_EQ(timeOuts, 1);
}

TEST_F(LevelClockTest, APenaltyTimesOutAtOnceOnlyBeyondTheLimit) {
  for (const auto& [limit, atOnce] : {std::pair{5, 0}, {4, 1}}) {
    timeOuts = 0;
    clock.maxTime = limit;
    clock.Restart();
    CostOfPenalty();
    EXPECT_EQ(timeOuts, atOnce);
    Pass(1);
    EXPECT_EQ(timeOuts, 1);
  }
}

TEST_F(LevelClockTest, APenaltyDoesNotStartAClockThatTheLevelsEndHasStopped) {
  clock.Start();
  clock.StartAddingPenaltySeconds();
  clock.Pause();
  Pass(3);
  EXPECT_EQ(counted.seconds(), 0);
}

TEST_F(LevelClockTest, WithoutALimitItCountsOnAndTakesNoPenalty) {
  clock.maxTime = 2;
  clock.unlimited = true;
  clock.Start();
  clock.StartAddingPenaltySeconds();
  Pass(4);
  EXPECT_EQ(counted.seconds(), 4);
  EXPECT_EQ(timeOuts, 0);

  clock.timerIsDisabled = true;
  Pass(4);
  EXPECT_EQ(counted.seconds(), 4);
}

TEST_F(LevelClockTest, TimeGivenBackDuringAPenaltyStaysGiven) {
  counted.SetElapsedSeconds(40);
  clock.StartAddingPenaltySeconds();
  Pass(0.5);
  clock.SubtractElapsedSeconds(30);
  Pass(0.3);
  EXPECT_EQ(counted.seconds(), 15);
  clock.SubtractElapsedSeconds(30);
  EXPECT_EQ(counted.seconds(), 0);
}

}  // namespace
