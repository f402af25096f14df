/*
 * Checks the level clock, which adds elapsed and penalty seconds to a LevelAttempt and reports a
 * timeout. The fixture drives it in frames of 0.05 s and counts the frames that report one. Tests
 * start, pause or restart the clock, advance it and read the seconds from the attempt.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "hidden-object/level/rules/LevelClock.h"

using namespace HiddenObject;

namespace {

struct LevelClockTest : testing::Test {
  void Advance(double seconds, bool isPaused = false) {
    // Rounded, because products such as 0.3 * 20 need not be exact in floating point.
    for (long frames = std::lround(seconds * 20); frames > 0; --frames)
      timeoutCount += clock.AdvanceAndCheckTimeout(0.05, isPaused);
  }
  int SecondsAddedByPenalty() {
    const int before = attempt.seconds();
    clock.StartAddingPenaltySeconds();
    // Long enough for a whole penalty. Ordinary time doesn't count meanwhile, so the difference is
    // exactly its cost.
    Advance(0.8);
    return attempt.seconds() - before;
  }

  LevelAttempt attempt;
  int timeoutCount = 0;
  // The clock writes to `attempt`, which must therefore be declared first.
  LevelClock clock{attempt};
};

TEST_F(LevelClockTest, CountsOnlyWhileItRunsAndIsNotPaused) {
  Advance(2);
  EXPECT_EQ(attempt.seconds(), 0);
  clock.Start();
  Advance(0.5);
  // Starting a running clock keeps the half second already counted: 0.5 + 2.5 = 3.
  clock.Start();
  Advance(2.5);
  EXPECT_EQ(attempt.seconds(), 3);
  Advance(5, /*isPaused=*/true);
  Advance(1);
  EXPECT_EQ(attempt.seconds(), 4);
  clock.Pause();
  Advance(3);
  EXPECT_EQ(attempt.seconds(), 4);
}

TEST_F(LevelClockTest, TimesOutOnceUntilItIsRestarted) {
  clock.maxTime = 3;
  clock.Start();
  // Reaching the limit isn't a timeout yet; that takes one second more.
  Advance(3);
  Advance(4, /*isPaused=*/true);
  EXPECT_EQ(timeoutCount, 0) << "the clock stands still during a pop-up";
  Advance(1);
  EXPECT_EQ(timeoutCount, 1);
  // After a timeout Start has no effect, and the seconds stay at the limit. Restart is needed to
  // begin again.
  clock.Start();
  Advance(5);
  EXPECT_EQ(timeoutCount, 1);
  EXPECT_EQ(attempt.seconds(), 3);

  clock.Restart();
  EXPECT_EQ(attempt.seconds(), 0);
  Advance(4);
  EXPECT_EQ(timeoutCount, 2);
}

TEST_F(LevelClockTest, PenaltiesGrowAndThenStartAgain) {
  clock.Start();
  for (int cost : {5, 5, 10, 15, 20, 5, 10}) EXPECT_EQ(SecondsAddedByPenalty(), cost);
  // The next penalty still costs 15, and the growth begins again at 5 after that.
  clock.ResetGrowingPenalty();
  for (int cost : {15, 5, 10}) EXPECT_EQ(SecondsAddedByPenalty(), cost);

  const int before = attempt.seconds();
  clock.StartAddingPenaltySeconds();
  Advance(2, /*isPaused=*/true);
  EXPECT_EQ(attempt.seconds(), before) << "the clock stands still during a pop-up";
}

TEST_F(LevelClockTest, OverlappingPenaltiesDoNotSpeedUpTheClock) {
  clock.Start();
  clock.StartAddingPenaltySeconds();
  Advance(0.5);
  const int shown = attempt.seconds();
  EXPECT_THAT(shown, testing::AllOf(testing::Gt(0), testing::Lt(5)));
  clock.StartAddingPenaltySeconds();
  Advance(0.8 + 3);
  // The second penalty replaces what was left of the first. It takes 0.8 s for its 5 seconds, and
  // then 3 ordinary ones follow.
  EXPECT_EQ(attempt.seconds(), shown + 5 + 3);
}

TEST_F(LevelClockTest, RepeatedPenaltiesDoNotPreventATimeout) {
  clock.maxTime = 60;
  clock.Start();
  // Each penalty is cut off after 0.3 s. The 9 s of real time are far below the limit, so the
  // parts already added must count.
  for (int i = 0; i < 30; ++i) {
    clock.StartAddingPenaltySeconds();
    Advance(0.3);
  }
  EXPECT_EQ(timeoutCount, 1);
}

TEST_F(LevelClockTest, APenaltyTimesOutAtOnceOnlyBeyondTheLimit) {
  // The penalty costs 5 in both rounds. With a limit of 5 it merely reaches the limit, and with 4
  // it exceeds it. The extra second must not report a second timeout.
  for (const auto& [limit, atOnce] : {std::pair{5, 0}, {4, 1}}) {
    timeoutCount = 0;
    clock.maxTime = limit;
    clock.Restart();
    SecondsAddedByPenalty();
    EXPECT_EQ(timeoutCount, atOnce);
    Advance(1);
    EXPECT_EQ(timeoutCount, 1);
  }
}

TEST_F(LevelClockTest, APenaltyDoesNotRestartAPausedClock) {
  clock.Start();
  clock.StartAddingPenaltySeconds();
  clock.Pause();
  Advance(3);
  // Pausing ends the penalty as well, before it has added a second.
  EXPECT_EQ(attempt.seconds(), 0);
}

TEST_F(LevelClockTest, WithoutATimeLimitThereAreNoPenalties) {
  clock.maxTime = 2;
  clock.unlimited = true;
  clock.Start();
  clock.StartAddingPenaltySeconds();
  Advance(4);
  // Neither the limit of 2 nor the penalty has an effect, but time is still counted until the
  // timer is disabled.
  EXPECT_EQ(attempt.seconds(), 4);
  EXPECT_EQ(timeoutCount, 0);

  clock.timerIsDisabled = true;
  Advance(4);
  EXPECT_EQ(attempt.seconds(), 4);
}

TEST_F(LevelClockTest, TimeSubtractedDuringAPenaltyIsNotAddedAgain) {
  attempt.SetElapsedSeconds(40);
  clock.StartAddingPenaltySeconds();
  Advance(0.5);
  clock.SubtractFromElapsedTime(30);
  Advance(0.3);
  // 40 + 5 - 30 = 15: the subtraction applies while the penalty is under way, and its remainder is
  // still added. The clock was never started, so no ordinary seconds mix in.
  EXPECT_EQ(attempt.seconds(), 15);
  clock.SubtractFromElapsedTime(30);
  // Subtracting more than has elapsed stops at 0.
  EXPECT_EQ(attempt.seconds(), 0);
}

}  // namespace
