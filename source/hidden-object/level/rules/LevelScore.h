#pragma once

#include "hidden-object/core/state/LevelStatus.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// The configured values from which the points, coins and stars of a level are computed.
struct ScoringRules {
  int timeBonusMultiplier = 0, comboBonusMultiplier = 0;
  int points2coinsDivideBy = 1;  // must be above 0
  int numOfItemsPerGame = 0, normalScoreIncrement = 0;
  int pointsToReachNextLevel = 0;
  int guaranteedStarsTilLevel = 0, bonusBarTutorial = -1;
};

// The state of an attempt at a level when the last item has been found.
struct FinishedAttempt {
  bool mainTrack = true;
  int level = 0;
  TutLevel tutLevel = TutLevel::NONE;
  int gameScore = 0, seconds = 0, multiplierBonus = 0;
  bool maxBonusActive = false;
  // Points and progress that were saved after earlier attempts at this level.
  int levelPoints = 0;
  float starProgress = 0;
};

// The result of an attempt at a level.
struct LevelResult {
  static constexpr int kStarsOfALevel = 3;

  int timeBonus = 0, comboBonus = 0;
  int timeBonusInStars = 0, comboBonusInStars = 0;
  int score = 0;  // the score to display, without the points that the booster Max Bonus has added
  int lastLevelTryPoints = 0, totalPoints = 0, pointsToCompleteLevel = 0;
  float levelProgress = 0;
  LevelStatus levelStatus = LevelStatus::IN_PROGRESS;
  int coins = 0, stars = 0;
  bool ShowDoubleStarButton = false;

  bool IsLevelComplete() const { return levelStatus == LevelStatus::LEVEL_COMPLETE; }
};

LevelResult ScoreLevel(const FinishedAttempt& attempt, const ScoringRules& rules);

namespace LevelCompleteHelper {

// Returns whether the result is good enough for the offer to double the stars.
bool ShowDoubleStarButton(int timeBonus, int comboBonus, const FinishedAttempt& attempt,
                          const ScoringRules& rules);

}  // namespace LevelCompleteHelper

}  // namespace HiddenObject
