#pragma once

#include "hidden-object/core/state/LevelStatus.h"
#include "hidden-object/core/state/TutorialSO.h"

namespace HiddenObject {

// What the configuration says about the worth of a level.
struct ScoringRules {
  int timeBonusMultiplier = 0, comboBonusMultiplier = 0;
  int points2coinsDivideBy = 1;  // above 0
  int numOfItemsPerGame = 0, normalScoreIncrement = 0;
  int pointsToReachNextLevel = 0;
  int guaranteedStarsTilLevel = 0, bonusBarTutorial = -1;
};

// How things stand when the last item of a try has been found.
struct FinishedTry {
  bool mainTrack = true;
  int level = 0;
  TutLevel tutLevel = TutLevel::NONE;
  int gameScore = 0, seconds = 0, multiplierBonus = 0;
  bool maxBonusActive = false;
  // Left by the tries before.
  int levelPoints = 0;
  float starProgress = 0;
};

// What a try has earned.
struct LevelResult {
  static constexpr int kStarsOfALevel = 3;

  int timeBonus = 0, comboBonus = 0;
  int timeBonusInStars = 0, comboBonusInStars = 0;
  int score = 0;  // as it is shown: what Max Bonus has added counts as a bonus
  int lastLevelTryPoints = 0, totalPoints = 0, nextLevelPoints = 0;
  float levelProgress = 0;
  LevelStatus levelStatus = LevelStatus::IN_PROGRESS;
  int coins = 0, stars = 0;
  bool ShowDoubleStarButton = false;

  bool IsComplete() const { return levelStatus == LevelStatus::LEVEL_COMPLETE; }
};

LevelResult ScoreLevel(const FinishedTry& played, const ScoringRules& rules);

namespace LevelCompleteHelper {

// Whether the try is good enough for an offer to double its stars.
bool ShowDoubleStarButton(int timeBonus, int comboBonus, const FinishedTry& played,
                          const ScoringRules& rules);

}  // namespace LevelCompleteHelper

}  // namespace HiddenObject
