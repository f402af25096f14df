/*
 * Checks how a finished attempt becomes points, coins, stars and progress. ScoreLevel gets its
 * whole input as arguments, so each case is a plain FinishedAttempt scored with the same kRules.
 * The big table covers totals and guarantees, and the two shorter tests cover the star thresholds
 * of the bonuses and the effect of an active Max Bonus.
 */
#include <gtest/gtest.h>

#include "hidden-object/level/rules/LevelScore.h"

namespace HiddenObject {
namespace {

// The expected values below are worked out from these numbers, so changing one of them means
// recalculating the tables.
constexpr ScoringRules kRules{.timeBonusMultiplier = 10,
                              .comboBonusMultiplier = 50,
                              .points2coinsDivideBy = 100,
                              .numOfItemsPerGame = 8,
                              .normalScoreIncrement = 800,
                              .pointsToReachNextLevel = 10000,
                              .guaranteedStarsTilLevel = 3,
                              .bonusBarTutorial = 2};

TEST(LevelScore, CoinsAndStarsDependOnPointsAndLevel) {
  const struct {
    const char* name;
    FinishedAttempt playedLevel;
    int totalPoints, coins, stars;
    float progress;
    bool canDoubleStars;
  } cases[] = {
      {.name = "a point short",
       .playedLevel = {.level = 5, .gameScore = 9199, .seconds = 50, .multiplierBonus = 6},
       .totalPoints = 9999,
       .coins = 99,
       .stars = 0,
       .progress = 0.9999f,
       .canDoubleStars = false},
      {.name = "just enough",
       .playedLevel = {.level = 5, .gameScore = 9200, .seconds = 50, .multiplierBonus = 6},
       .totalPoints = 10000,
       .coins = 100,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "second try",
       .playedLevel = {.level = 5, .gameScore = 6000, .levelPoints = 4000, .starProgress = 0.4f},
       .totalPoints = 10000,
       .coins = 100,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "points of another level",
       .playedLevel = {.level = 5, .gameScore = 6000, .levelPoints = 4000},
       .totalPoints = 6000,
       .coins = 60,
       .stars = 0,
       .progress = 0.6f,
       .canDoubleStars = false},
      {.name = "guaranteed",
       .playedLevel = {.level = 1, .gameScore = 10},
       .totalPoints = 10,
       .coins = 137,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "guaranteed, without a point",
       .playedLevel = {.level = 0},
       .totalPoints = 0,
       .coins = 137,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "a great combo in its lesson",
       .playedLevel = {.level = 2, .multiplierBonus = 140},
       .totalPoints = 7000,
       .coins = 142,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "the lesson of Max Bonus",
       .playedLevel = {.level = 1, .tutLevel = TutLevel::MAX_BONUS, .gameScore = 900},
       .totalPoints = 900,
       .coins = 9,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "the lesson of double rewards",
       .playedLevel = {.level = 1, .tutLevel = TutLevel::WATCH_AD},
       .totalPoints = 0,
       .coins = 274,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "with both boosts",
       .playedLevel = {.level = 1, .tutLevel = TutLevel::WATCH_AD, .maxBonusActive = true},
       .totalPoints = 0,
       .coins = 1096,
       .stars = 3,
       .progress = 1,
       .canDoubleStars = true},
      {.name = "a quest is never guaranteed",
       .playedLevel = {.mainTrack = false, .gameScore = 5000},
       .totalPoints = 5000,
       .coins = 50,
       .stars = 0,
       .progress = 0.5f,
       .canDoubleStars = false},
      {.name = "a quest earns no stars",
       .playedLevel = {.mainTrack = false, .gameScore = 20000},
       .totalPoints = 20000,
       .coins = 200,
       .stars = 0,
       .progress = 1,
       .canDoubleStars = false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.name);
    const LevelResult result = ScoreLevel(expected.playedLevel, kRules);
    EXPECT_EQ(result.totalPoints, expected.totalPoints);
    EXPECT_EQ(result.coins, expected.coins);
    EXPECT_EQ(result.stars, expected.stars);
    EXPECT_FLOAT_EQ(result.levelProgress, expected.progress);
    // An exact comparison works, because complete cases are written with a literal 1.
    EXPECT_EQ(result.IsLevelComplete(), expected.progress == 1);
    EXPECT_EQ(result.ShowDoubleStarButton, expected.canDoubleStars);
  }
}

TEST(LevelScore, BonusStarsAtTheirThresholds) {
  // The pairs enclose each threshold: a combo bonus of 6, 11 and 21 reaches the next star. Below,
  // 90 and 135 seconds each lose one.
  for (const auto& [bonus, stars] : {std::pair{5, 0}, {6, 1}, {10, 1}, {11, 2}, {20, 2}, {21, 3}}) {
    EXPECT_EQ(ScoreLevel({.multiplierBonus = bonus}, kRules).comboBonusInStars, stars) << bonus;
  }
  for (const auto& [seconds, stars] : {std::pair{89, 3}, {90, 2}, {134, 2}, {135, 1}}) {
    EXPECT_EQ(ScoreLevel({.seconds = seconds}, kRules).timeBonusInStars, stars) << seconds;
  }
}

TEST(LevelScore, MaxBonusCountsAsAPerfectComboAndNotAsScore) {
  // The reported score is a tenth of the game score, 64009 / 10 cut to 6400, while the total keeps
  // the full 64009. The combo gets its three stars although multiplierBonus is 0.
  const LevelResult result = ScoreLevel({.level = 5, .gameScore = 64009, .maxBonusActive = true}, kRules);
  EXPECT_EQ(result.score, 6400);
  EXPECT_EQ(result.totalPoints, 64009);
  EXPECT_EQ(result.comboBonusInStars, 3);
}

}  // namespace
}  // namespace HiddenObject
