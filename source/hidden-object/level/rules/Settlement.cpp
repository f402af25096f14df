/*
 * Scores an attempt that has ended, credits what it has earned and moves the player on.
 * ScoreAndRewardLevel collects the attempt, the play context and the scoring rules, and lets
 * ScoreLevel compute a result from them. All later steps use this result: carried points are saved
 * or deleted, then the player record is changed in one step and committed. The returned Settlement
 * gathers what was earned and unlocked along the way. Playing must already be disabled when this
 * begins.
 */
#include "hidden-object/level/rules/Settlement.h"

#include "engine/base/MustHold.h"
#include "engine/files/Preferences.h"
#include "game-bridge/RenovationGameApi.h"
#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/player/Api.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "hidden-object/core/state/TutorialSO.h"
#include "hidden-object/level/rules/CarriedPoints.h"

namespace HiddenObject {
namespace {

using Engine::Shared;
using metagame::Api;
using Vantorel::RenovationGame::RenovationGameApi;

// The rules come from two sources, the configuration and the game's timeline, and are collected
// anew for each scored attempt.
ScoringRules ScoringRulesFromConfiguration() {
  const ConfApi& conf = ConfApi::Instance();
  return {.timeBonusMultiplier = conf.Get(Conf::timeBonusMultiplier),
          .comboBonusMultiplier = conf.Get(Conf::comboBonusMultiplier),
          .points2coinsDivideBy = conf.Get(Conf::points2coinsDivideBy),
          .numOfItemsPerGame = conf.Get(Conf::numOfItemsPerGame),
          .normalScoreIncrement = conf.Get(Conf::normalScoreIncrement),
          .pointsToReachNextLevel = conf.Get(Conf::pointsToReachNextLevel),
          .guaranteedStarsTilLevel = RenovationGameApi::Timeline().guaranteedStarsTilLevel,
          .bonusBarTutorial = RenovationGameApi::Timeline().bonusBarTutorial};
}

// Reads the star progress that the attempt had before scoring. KeepPointsIfIncomplete overwrites
// it, so this has to run earlier.
FinishedAttempt DescribeAttempt(const LevelAttempt& game, const PlayContext& playedLevel,
                                int multiplierBonus) {
  return {.mainTrack = playedLevel.IsMainTrack(),
          .level = playedLevel.Level(),
          .tutLevel = Shared<TutorialSO>().tutLevel,
          .gameScore = game.gameScore(),
          .seconds = game.seconds(),
          .multiplierBonus = multiplierBonus,
          .maxBonusActive = game.maxBonusActive(),
          .levelPoints = game.levelPoints(),
          .starProgress = game.starProgress()};
}

// If both timeline values name the same level, Challenges wins and Quest isn't reported.
std::optional<UnlockFeatureType> FeatureUnlockedBy(const PlayContext& playedLevel) {
  const auto& timeline = RenovationGameApi::Timeline();
  if (playedLevel.IsMainTrackLevel(timeline.showChallengesAfterLevel)) return UnlockFeatureType::Challenges;
  if (playedLevel.IsMainTrackLevel(timeline.showQuestsAfterLevel)) return UnlockFeatureType::Quest;
  return std::nullopt;
}

// Runs inside the change of the player record, for a completed last scene. The order matters: the
// holdings are collected before applyRewards credits anything, so they don't include the new
// rewards.
void FinishChallengeOrQuest(Settlement& settlement) {
  const PlayContext& playedLevel = settlement.playedLevel;
  SeriesReward endReward{.isChallenge = playedLevel.IsTimeChallenge(),
                         .rewards = playedLevel.CompletionRewards()};
  for (const Reward& reward : endReward.rewards)
    endReward.holdings.push_back(RewardWithOwnedQuantity(reward));
  const Quest* quest = QuestManager::Instance().currentQuest();
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  // The name stays at its default if there is no current challenge or quest to take it from.
  if (playedLevel.IsTimeChallenge() && challenge) endReward.name = challenge->name;
  if (playedLevel.IsAnyQuest() && quest) {
    endReward.name = quest->name;
    settlement.questRoom = quest->roomQuestID;
  }
  settlement.endReward = endReward;
  // Replaces the value that FeatureUnlockedBy has stored just before.
  settlement.unlocked = playedLevel.CompleteChallengeOrQuest();
  // A reward of type "time" calls PlayerRecord's Change() again, within the change that is already
  // running.
  applyRewards(endReward.rewards);
}

// A complete level needs no carried points any more, while an incomplete one passes its total and
// progress on to the next attempt. In both cases the attempt takes over the progress from the
// result.
void KeepPointsIfIncomplete(const PlayContext& playedLevel, const LevelResult& result, LevelAttempt& game) {
  if (result.IsComplete()) {
    CarriedPoints::DeletePointsOfEarlierAttempts(playedLevel, game);
  } else {
    CarriedPoints::SavePointsForNextAttempt(playedLevel, result.totalPoints, result.levelProgress, game);
  }
  game.SetStarProgress(result.levelProgress);
}

}  // namespace

Settlement ScoreAndRewardLevel(const AttemptStatistics& statistics, LevelAttempt& game) {
  // Taken once at the start, so that scoring, rewards and the report all refer to the level that
  // was played, although the player is moved on before the end.
  const PlayContext playedLevel = PlayContext::Current();
  const LevelResult result = ScoreLevel(DescribeAttempt(game, playedLevel, statistics.multiplierBonus),
                                        ScoringRulesFromConfiguration());
  Engine::MustHold(!game.playingIsEnabled());
  Engine::MustHold(result.coins >= 0 && result.stars >= 0);
  Settlement settlement{.playedLevel = playedLevel, .result = result, .wrongClicks = statistics.wrongClicks};

  KeepPointsIfIncomplete(playedLevel, result, game);
  Engine::Preferences::SetInt(DoubleRewardSaved, 0);
  // Building this value has a side effect: IncrementNumOfPlays() counts the attempt, whether
  // complete or not. It must therefore be built exactly once per attempt.
  const PlayContext::Ending ending{.complete = result.IsComplete(),
                                   .numOfPlays = playedLevel.IncrementNumOfPlays(),
                                   .lastLevelTryPoints = result.lastLevelTryPoints,
                                   .levelProgress = result.levelProgress,
                                   .wrongClicks = statistics.wrongClicks,
                                   .timeCompletionRatio = statistics.timeCompletionRatio,
                                   .completedInSeconds = game.seconds()};

  if (playedLevel.IsAnyQuest())
    Engine::ReportInformation("totalScenes {} level: {} levelStatus {}", playedLevel.NumScenes(),
                              playedLevel.Level(), Engine::EnumText(result.levelStatus));
  // Otherwise a saved record could contain the reward while the level still counts as unfinished.
  const auto changeAllInOneStep = [&](UserDataVO&) {
    // An incomplete attempt skips the unlocking, the final reward and the move to the next level,
    // but is still reported and still credited with its coins and stars.
    if (result.IsComplete()) settlement.unlocked = FeatureUnlockedBy(playedLevel);
    if (result.IsComplete() && playedLevel.IsLastScene()) FinishChallengeOrQuest(settlement);
    playedLevel.ReportEnd(ending);
    Api::IncrementCoinsBalance(result.coins);
    if (result.stars > 0) Api::IncrementStarsCount(result.stars);
    // Comes last, so that the rewards and the report above are handled before the player's level
    // advances.
    if (result.IsComplete()) settlement.isLastLevel = playedLevel.MoveToNextLevelAndCheckIfLast();
  };
  PlayerRecord::Instance().Change(changeAllInOneStep);
  // Commits once, after the whole change, so that coins, stars, rewards and the new level are
  // committed together.
  Api::Commit();
  return settlement;
}

}  // namespace HiddenObject
