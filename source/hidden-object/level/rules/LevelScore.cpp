#include "hidden-object/level/rules/LevelScore.h"

#include <algorithm>

namespace HiddenObject {
namespace {

// Bonus points from which the coins are computed in the first levels, where the player always gets all stars.
constexpr int kAssumedComboBonus = 6500, kAssumedTimeBonus = 800;
constexpr int kMaxBonusFactor = 10;

int ComboStars(int multiplierBonus) {
  if (multiplierBonus > 20) return 3;
  if (multiplierBonus > 10) return 2;
  return multiplierBonus > 5 ? 1 : 0;
}

// Returns the stars for the time bonus. The limits are one half and three quarters of three minutes.
int TimeStars(int seconds) {
  if (seconds < 90) return 3;
  return seconds < 135 ? 2 : 1;
}

bool IsGuaranteed(const FinishedTry& played, const ScoringRules& rules) {
  return played.mainTrack && played.level < rules.guaranteedStarsTilLevel;
}

int CoinsFor(const LevelResult& result, const FinishedTry& played, const ScoringRules& rules) {
  if (!IsGuaranteed(played, rules) || played.tutLevel == TutLevel::MAX_BONUS) {
    return result.totalPoints / rules.points2coinsDivideBy;
  }
  const int combo = played.level == rules.bonusBarTutorial ? std::max(result.comboBonus, kAssumedComboBonus)
                                                           : kAssumedComboBonus;
  const int points = rules.numOfItemsPerGame * rules.normalScoreIncrement + combo + kAssumedTimeBonus;
  const int coins = points / rules.points2coinsDivideBy;
  if (played.tutLevel != TutLevel::WATCH_AD) return coins;
  return coins * (played.maxBonusActive ? 8 : 2);
}

}  // namespace

LevelResult ScoreLevel(const FinishedTry& played, const ScoringRules& rules) {
  LevelResult result;
  result.timeBonus = played.seconds * rules.timeBonusMultiplier;
  result.comboBonus = played.multiplierBonus * rules.comboBonusMultiplier;
  result.timeBonusInStars = TimeStars(played.seconds);
  // With the booster Max Bonus, finding items doesn't increase multiplierBonus, so the player gets all three
  // stars.
  result.comboBonusInStars = played.maxBonusActive ? 3 : ComboStars(played.multiplierBonus);
  result.score = played.maxBonusActive ? played.gameScore / kMaxBonusFactor : played.gameScore;

  if (played.starProgress > 0 && played.starProgress < 1) result.lastLevelTryPoints = played.levelPoints;
  result.totalPoints = result.lastLevelTryPoints + played.gameScore + result.timeBonus + result.comboBonus;
  result.nextLevelPoints = IsGuaranteed(played, rules) ? result.totalPoints : rules.pointsToReachNextLevel;
  result.coins = CoinsFor(result, played, rules);
  if (result.totalPoints < result.nextLevelPoints) {
    result.levelProgress =
        static_cast<float>(result.totalPoints) / static_cast<float>(result.nextLevelPoints);
    return result;
  }

  result.levelStatus = LevelStatus::LEVEL_COMPLETE;
  result.levelProgress = 1;
  result.stars = played.mainTrack ? LevelResult::kStarsOfALevel : 0;
  result.ShowDoubleStarButton =
      LevelCompleteHelper::ShowDoubleStarButton(result.timeBonus, result.comboBonus, played, rules);
  return result;
}

bool LevelCompleteHelper::ShowDoubleStarButton(int timeBonus, int comboBonus, const FinishedTry& played,
                                               const ScoringRules& rules) {
  if (!played.mainTrack) return false;
  return IsGuaranteed(played, rules) ||
         timeBonus + comboBonus + played.levelPoints + played.gameScore >= rules.pointsToReachNextLevel;
}

}  // namespace HiddenObject
