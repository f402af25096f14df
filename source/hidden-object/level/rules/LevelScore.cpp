/*
 * Turns the figures of a finished attempt into points, coins, stars and a completion status.
 * ScoreLevel fills one LevelResult in steps, and later helpers read what earlier ones have set:
 * the bonuses feed the total, and the total feeds the coins and the completion check. Early levels
 * of the main track usually take a separate path, in which the coins come largely from fixed
 * bonuses and any score completes the level. Nothing is saved here.
 */
#include "hidden-object/level/rules/LevelScore.h"

#include <algorithm>

namespace HiddenObject {
namespace {

// Bonus points from which the coins are computed in the first levels, where the player always gets all stars.
constexpr int kFixedComboBonus = 6500, kFixedTimeBonus = 800;
constexpr int kMaxBonusFactor = 10;

int ComboStars(int multiplierBonus) {
  if (multiplierBonus > 20) return 3;
  if (multiplierBonus > 10) return 2;
  return multiplierBonus > 5 ? 1 : 0;
}

// Returns the stars for the time bonus. The limits are 50 % and 75 % of the expected time, which is 180
// seconds.
int TimeStars(int seconds) {
  if (seconds < 90) return 3;
  return seconds < 135 ? 2 : 1;
}

// The limit is exclusive: with guaranteedStarsTilLevel at 5, level 4 qualifies and level 5
// doesn't. The coins, the completion check and the double star offer all depend on this test.
bool HasGuaranteedStars(const FinishedAttempt& attempt, const ScoringRules& rules) {
  return attempt.mainTrack && attempt.level < rules.guaranteedStarsTilLevel;
}

// Ignores the real game score and time. With 10 items at 100 points and a divisor of 100, the
// coins are (1000 + 6500 + 800) / 100 = 83. The WATCH_AD tutorial makes this 166, or 664 while Max
// Bonus is active.
int FixedCoinsOfFirstLevels(const LevelResult& result, const FinishedAttempt& attempt,
                            const ScoringRules& rules) {
  const bool isBonusBarTutorial = attempt.level == rules.bonusBarTutorial;
  // In the bonus bar tutorial the fixed bonus is a lower limit: a combo bonus of 7000 counts in
  // full, and one of 2000 is raised to 6500.
  const int comboBonus =
      isBonusBarTutorial ? std::max(result.comboBonus, kFixedComboBonus) : kFixedComboBonus;
  const int pointsForItems = rules.numOfItemsPerGame * rules.normalScoreIncrement;
  const int coins = (pointsForItems + comboBonus + kFixedTimeBonus) / rules.points2coinsDivideBy;
  const bool isDoubleRewardsTutorial = attempt.tutLevel == TutLevel::WATCH_AD;
  if (!isDoubleRewardsTutorial) return coins;
  constexpr int kFactorOfDoubleRewards = 2, kFactorOfDoubleRewardsWithMaxBonusBooster = 8;
  return coins *
         (attempt.maxBonusActive ? kFactorOfDoubleRewardsWithMaxBonusBooster : kFactorOfDoubleRewards);
}

int CoinsEarned(const LevelResult& result, const FinishedAttempt& attempt, const ScoringRules& rules) {
  const bool isMaxBonusTutorial = attempt.tutLevel == TutLevel::MAX_BONUS;
  // The MAX_BONUS tutorial is paid by the real total, even on a level that any score completes.
  const bool hasFixedCoins = HasGuaranteedStars(attempt, rules) && !isMaxBonusTutorial;
  return hasFixedCoins ? FixedCoinsOfFirstLevels(result, attempt, rules)
                       : result.totalPoints / rules.points2coinsDivideBy;
}

void AddBonuses(LevelResult& result, const FinishedAttempt& attempt, const ScoringRules& rules) {
  result.timeBonus = attempt.seconds * rules.timeBonusMultiplier;
  result.comboBonus = attempt.multiplierBonus * rules.comboBonusMultiplier;
  result.timeBonusInStars = TimeStars(attempt.seconds);
  // The stars usually depend on multiplierBonus, which doesn't grow while the booster Max Bonus is active. As
  // compensation, the player gets all three stars.
  constexpr int kAllStars = 3;
  result.comboBonusInStars = attempt.maxBonusActive ? kAllStars : ComboStars(attempt.multiplierBonus);
}

int ScoreToDisplay(const FinishedAttempt& attempt) {
  return attempt.maxBonusActive ? attempt.gameScore / kMaxBonusFactor : attempt.gameScore;
}

// A saved progress of 0.6 carries the earlier points over. At 0 or 1 they are left out, so a
// replay of a completed level starts from nothing.
int PointsOfIncompleteEarlierAttempts(const FinishedAttempt& attempt) {
  const bool hasIncompleteEarlierAttempt = attempt.starProgress > 0 && attempt.starProgress < 1;
  return hasIncompleteEarlierAttempt ? attempt.levelPoints : 0;
}

void MarkAsCompleteAndGiveStars(LevelResult& result, const FinishedAttempt& attempt,
                                const ScoringRules& rules) {
  result.levelStatus = LevelStatus::LEVEL_COMPLETE;
  result.levelProgress = 1;
  const bool isLevelOfQuestOrChallenge = !attempt.mainTrack;
  result.stars = isLevelOfQuestOrChallenge ? 0 : LevelResult::kStarsOfALevel;
  result.ShowDoubleStarButton =
      LevelCompleteHelper::ShowDoubleStarButton(result.timeBonus, result.comboBonus, attempt, rules);
}

void CompleteLevelIfEnoughPoints(LevelResult& result, const FinishedAttempt& attempt,
                                 const ScoringRules& rules) {
  const bool isAnyScoreEnough = HasGuaranteedStars(attempt, rules);
  // Using the total as its own threshold makes the comparison below succeed. Otherwise, a total of
  // 3000 against 4000 leaves the level in progress with no stars and a progress of 0.75.
  result.pointsToCompleteLevel = isAnyScoreEnough ? result.totalPoints : rules.pointsToReachNextLevel;
  if (result.totalPoints >= result.pointsToCompleteLevel)
    return MarkAsCompleteAndGiveStars(result, attempt, rules);
  result.levelProgress =
      static_cast<float>(result.totalPoints) / static_cast<float>(result.pointsToCompleteLevel);
}

}  // namespace

LevelResult ScoreLevel(const FinishedAttempt& attempt, const ScoringRules& rules) {
  LevelResult result;
  AddBonuses(result, attempt, rules);
  result.score = ScoreToDisplay(attempt);
  result.lastLevelTryPoints = PointsOfIncompleteEarlierAttempts(attempt);
  // This takes gameScore undivided, so points added by Max Bonus count here although the displayed
  // score leaves them out.
  result.totalPoints = result.lastLevelTryPoints + attempt.gameScore + result.timeBonus + result.comboBonus;
  result.coins = CoinsEarned(result, attempt, rules);
  CompleteLevelIfEnoughPoints(result, attempt, rules);
  return result;
}

bool LevelCompleteHelper::ShowDoubleStarButton(int timeBonus, int comboBonus, const FinishedAttempt& attempt,
                                               const ScoringRules& rules) {
  if (!attempt.mainTrack) return false;
  return HasGuaranteedStars(attempt, rules) ||
         timeBonus + comboBonus + attempt.levelPoints + attempt.gameScore >= rules.pointsToReachNextLevel;
}

}  // namespace HiddenObject
