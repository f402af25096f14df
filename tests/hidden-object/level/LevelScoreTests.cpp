#include <gtest/gtest.h>

#include "hidden-object/level/rules/LevelScore.h"

namespace HiddenObject {
namespace {

constexpr ScoringRules kRules{.timeBonusMultiplier = 10,
                              .comboBonusMultiplier = 50,
                              .points2coinsDivideBy = 100,
                              .numOfItemsPerGame = 8,
                              .normalScoreIncrement = 800,
                              .pointsToReachNextLevel = 10000,
                              .guaranteedStarsTilLevel = 3,
                              .bonusBarTutorial = 2};

TEST(LevelScore, PointsCoinsAndStars) {
  const struct {
    const char* name;
    FinishedAttempt playedLevel;
    int totalPoints, coins, stars;
    float progress;
    bool doubling;
  } cases[] = {
      {"a point short",
       {.level = 5, .gameScore = 9199, .seconds = 50, .multiplierBonus = 6},
       9999,
       99,
       0,
       0.9999f,
       false},
      {"just enough",
       {.level = 5, .gameScore = 9200, .seconds = 50, .multiplierBonus = 6},
       10000,
       100,
       3,
       1,
       true},
      {"second try",
       {.level = 5, .gameScore = 6000, .levelPoints = 4000, .starProgress = 0.4f},
       10000,
       100,
       3,
       1,
       true},
      {"points of another level",
       {.level = 5, .gameScore = 6000, .levelPoints = 4000},
       6000,
       60,
       0,
       0.6f,
       false},
      {"guaranteed", {.level = 1, .gameScore = 10}, 10, 137, 3, 1, true},
      {"guaranteed, without a point", {.level = 0}, 0, 137, 3, 1, true},
      {"a great combo in its lesson", {.level = 2, .multiplierBonus = 140}, 7000, 142, 3, 1, true},
      {"the lesson of Max Bonus",
       {.level = 1, .tutLevel = TutLevel::MAX_BONUS, .gameScore = 900},
       900,
       9,
       3,
       1,
       true},
      {"the lesson of double rewards", {.level = 1, .tutLevel = TutLevel::WATCH_AD}, 0, 274, 3, 1, true},
      {"with both boosts",
       {.level = 1, .tutLevel = TutLevel::WATCH_AD, .maxBonusActive = true},
       0,
       1096,
       3,
       1,
       true},
      {"a quest is never guaranteed", {.mainTrack = false, .gameScore = 5000}, 5000, 50, 0, 0.5f, false},
      {"a quest earns no stars", {.mainTrack = false, .gameScore = 20000}, 20000, 200, 0, 1, false},
  };
  for (const auto& expected : cases) {
    SCOPED_TRACE(expected.name);
    const LevelResult result = ScoreLevel(expected.playedLevel, kRules);
    EXPECT_EQ(result.totalPoints, expected.totalPoints);
    EXPECT_EQ(result.coins, expected.coins);
    EXPECT_EQ(result.stars, expected.stars);
    EXPECT_FLOAT_EQ(result.levelProgress, expected.progress);
    EXPECT_EQ(result.IsComplete(), expected.progress == 1);
    EXPECT_EQ(result.ShowDoubleStarButton, expected.doubling);
  }
}

TEST(LevelScore, BonusStarsAtTheirThresholds) {
  for (const auto& [bonus, stars] : {std::pair{5, 0}, {6, 1}, {10, 1}, {11, 2}, {20, 2}, {21, 3}}) {
    EXPECT_EQ(ScoreLevel({.multiplierBonus = bonus}, kRules).comboBonusInStars, stars) << bonus;
  }
  for (const auto& [seconds, stars] : {std::pair{89, 3}, {90, 2}, {134, 2}, {135, 1}}) {
    EXPECT_EQ(ScoreLevel({.seconds = seconds}, kRules).timeBonusInStars, stars) << seconds;
  }
}

TEST(LevelScore, MaxBonusCountsAsAPerfectComboAndNotAsScore) {
  const LevelResult result = ScoreLevel({.level = 5, .gameScore = 64009, .maxBonusActive = true}, kRules);
  EXPECT_EQ(result.score, 6400);
  EXPECT_EQ(result.totalPoints, 64009);
  EXPECT_EQ(result.comboBonusInStars, 3);
}

}  // namespace
}  // namespace HiddenObject
