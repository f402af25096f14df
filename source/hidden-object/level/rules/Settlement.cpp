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

FinishedAttempt DescribeAttempt(const LevelAttempt& game, const PlayContext& played, int multiplierBonus) {
  return {.mainTrack = played.IsMainTrack(),
          .level = played.Level(),
          .tutLevel = Shared<TutorialSO>().tutLevel,
          .gameScore = game.gameScore(),
          .seconds = game.seconds(),
          .multiplierBonus = multiplierBonus,
          .maxBonusActive = game.maxBonusActive(),
          .levelPoints = game.levelPoints(),
          .starProgress = game.starProgress()};
}

std::optional<UnlockFeatureType> FeatureUnlockedBy(const PlayContext& played) {
  const auto& timeline = RenovationGameApi::Timeline();
  if (played.IsMainTrackLevel(timeline.showChallengesAfterLevel)) return UnlockFeatureType::Challenges;
  if (played.IsMainTrackLevel(timeline.showQuestsAfterLevel)) return UnlockFeatureType::Quest;
  return std::nullopt;
}

void FinishChallengeOrQuest(Settlement& settlement) {
  const PlayContext& played = settlement.played;
  SeriesReward endReward{.isChallenge = played.IsTimeChallenge(), .rewards = played.CompletionRewards()};
  for (const Reward& reward : endReward.rewards) endReward.holdings.push_back(OwnedAmountOf(reward));
  const Quest* quest = QuestManager::Instance().currentQuest();
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  if (played.IsTimeChallenge() && challenge) endReward.name = challenge->name;
  if (played.IsAnyQuest() && quest) {
    endReward.name = quest->name;
    settlement.questRoom = quest->roomQuestID;
  }
  settlement.endReward = endReward;
  settlement.unlocked = played.CompleteChallengeOrQuest();
  applyRewards(endReward.rewards);
}

void KeepPointsIfIncomplete(const PlayContext& played, const LevelResult& result, LevelAttempt& game) {
  if (result.IsComplete()) {
    CarriedPoints::DeletePointsOfEarlierAttempts(played, game);
  } else {
    CarriedPoints::SavePointsForNextAttempt(played, result.totalPoints, result.levelProgress, game);
  }
  game.SetStarProgress(result.levelProgress);
}

}  // namespace

Settlement ScoreAndRewardLevel(const AttemptStatistics& statistics, LevelAttempt& game) {
  const PlayContext played = PlayContext::Current();
  const LevelResult result =
      ScoreLevel(DescribeAttempt(game, played, statistics.multiplierBonus), ScoringRulesFromConfiguration());
  Engine::MustHold(!game.playingIsEnabled());
  Engine::MustHold(result.coins >= 0 && result.stars >= 0);
  Settlement settlement{.played = played, .result = result, .wrongClicks = statistics.wrongClicks};

  KeepPointsIfIncomplete(played, result, game);
  Engine::Preferences::SetInt(DoubleRewardSaved, 0);
  const PlayContext::Ending ending{.complete = result.IsComplete(),
                                   .numOfPlays = played.IncrementNumOfPlays(),
                                   .lastLevelTryPoints = result.lastLevelTryPoints,
                                   .levelProgress = result.levelProgress,
                                   .wrongClicks = statistics.wrongClicks,
                                   .timeCompletionRatio = statistics.timeCompletionRatio,
                                   .completedInSeconds = game.seconds()};

  if (played.IsAnyQuest())
    Engine::ReportInformation("totalScenes {} level: {} levelStatus {}", played.NumScenes(), played.Level(),
                              Engine::EnumText(result.levelStatus));
  // Otherwise a saved record could contain the reward while the level still counts as unfinished.
  const auto changeAllInOneStep = [&](UserDataVO&) {
    if (result.IsComplete()) settlement.unlocked = FeatureUnlockedBy(played);
    if (result.IsComplete() && played.IsLastScene()) FinishChallengeOrQuest(settlement);
    played.ReportEnd(ending);
    Api::IncrementCoinsBalance(result.coins);
    if (result.stars > 0) Api::IncrementStarsCount(result.stars);
    if (result.IsComplete()) settlement.isLastLevel = played.MoveToNextLevelAndCheckIfLast();
  };
  PlayerRecord::Instance().Change(changeAllInOneStep);
  Api::Commit();
  return settlement;
}

}  // namespace HiddenObject
