#include "hidden-object/level/rules/LevelOutcome.h"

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

FinishedAttempt DescribeAttempt(const LevelAttempt& game, const PlayContext& playedLevel,
                                int multiplierBonus) {
  return {.mainTrack = playedLevel.IsOnMainLevelTrack(),
          .level = playedLevel.Level(),
          .tutLevel = Shared<TutorialSO>().tutLevel,
          .gameScore = game.gameScore(),
          .seconds = game.seconds(),
          .multiplierBonus = multiplierBonus,
          .maxBonusActive = game.maxBonusActive(),
          .levelPoints = game.levelPoints(),
          .starProgress = game.starProgress()};
}

std::optional<UnlockFeatureType> FeatureUnlockedBy(const PlayContext& playedLevel) {
  const auto& timeline = RenovationGameApi::Timeline();
  if (playedLevel.IsMainTrackLevel(timeline.showChallengesAfterLevel)) return UnlockFeatureType::Challenges;
  if (playedLevel.IsMainTrackLevel(timeline.showQuestsAfterLevel)) return UnlockFeatureType::Quest;
  return std::nullopt;
}

std::string NameOfChallengeOrQuest(const PlayContext& playedLevel) {
  const Quest* quest = QuestManager::Instance().currentQuest();
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  if (playedLevel.IsTimeChallenge() && challenge) return challenge->name;
  return playedLevel.IsQuestOrRoomQuest() && quest ? quest->name : "";
}

// Call this before the rewards are credited, because the result contains what the player has now.
ChallengeOrQuestReward DescribeRewardsAndOwnedAmounts(const PlayContext& playedLevel) {
  ChallengeOrQuestReward description{.name = NameOfChallengeOrQuest(playedLevel),
                                     .isChallenge = playedLevel.IsTimeChallenge(),
                                     .rewards = playedLevel.CompletionRewards()};
  for (const Reward& reward : description.rewards)
    description.amountsBefore.push_back(OwnedAmountOfRewardType(reward));
  return description;
}

void FinishChallengeOrQuest(LevelOutcome& outcome) {
  const PlayContext& playedLevel = outcome.playedLevel;
  const Quest* quest = QuestManager::Instance().currentQuest();
  if (playedLevel.IsQuestOrRoomQuest() && quest) outcome.questRoom = quest->roomQuestID;
  outcome.endReward = DescribeRewardsAndOwnedAmounts(playedLevel);
  outcome.unlocked = playedLevel.SaveCompletionAndGetUnlockedFeature();
  applyRewards(outcome.endReward->rewards);
}

void KeepPointsIfIncomplete(const PlayContext& playedLevel, const LevelResult& result, LevelAttempt& game) {
  if (result.IsComplete()) {
    CarriedPoints::DeletePointsOfEarlierAttempts(playedLevel, game);
  } else {
    CarriedPoints::SavePointsForNextAttempt(playedLevel, result.totalPoints, result.levelProgress, game);
  }
  game.SetStarProgress(result.levelProgress);
}

void CreditRewardsAndMoveToNextLevel(LevelOutcome& outcome, const PlayContext::Ending& ending) {
  const PlayContext& playedLevel = outcome.playedLevel;
  const LevelResult& result = outcome.result;
  if (result.IsComplete()) outcome.unlocked = FeatureUnlockedBy(playedLevel);
  if (result.IsComplete() && playedLevel.IsLastScene()) FinishChallengeOrQuest(outcome);
  playedLevel.ReportLevelEndToAnalytics(ending);
  Api::IncrementCoinsBalance(result.coins);
  if (result.stars > 0) Api::IncrementStarsCount(result.stars);
  if (result.IsComplete()) outcome.isLastLevel = playedLevel.MoveToNextLevelAndCheckIfLast();
}

// The player earns double rewards for one level, which has ended now.
void EndDoubleRewardsOfThisLevel() {
  Engine::Preferences::SetInt(DoubleRewardSaved, 0);
}

PlayContext::Ending DescribeForAnalytics(const LevelResult& result, const AttemptStatistics& statistics,
                                         int numOfPlays, int playedSeconds) {
  return {.complete = result.IsComplete(),
          .numOfPlays = numOfPlays,
          .lastLevelTryPoints = result.lastLevelTryPoints,
          .levelProgress = result.levelProgress,
          .wrongClicks = statistics.wrongClicks,
          .timeCompletionRatio = statistics.timeCompletionRatio,
          .completedInSeconds = playedSeconds};
}

// Calls `changePlayerRecord`, and then saves all its changes to the player's record at once.
void SaveTogether(const std::function<void()>& changePlayerRecord) {
  PlayerRecord::Instance().Change([&](UserDataVO&) { changePlayerRecord(); });
}

}  // namespace

LevelOutcome ScoreAndRewardLevel(const AttemptStatistics& statistics, LevelAttempt& game) {
  const PlayContext playedLevel = PlayContext::Current();
  const LevelResult result = ScoreLevel(DescribeAttempt(game, playedLevel, statistics.multiplierBonus),
                                        ScoringRulesFromConfiguration());
  Engine::MustHold(!game.playingIsEnabled());
  Engine::MustHold(result.coins >= 0 && result.stars >= 0);
  LevelOutcome outcome{.playedLevel = playedLevel, .result = result, .wrongClicks = statistics.wrongClicks};

  KeepPointsIfIncomplete(playedLevel, result, game);
  EndDoubleRewardsOfThisLevel();
  const int numOfPlays = playedLevel.IncrementNumOfPlays();
  const PlayContext::Ending ending = DescribeForAnalytics(result, statistics, numOfPlays, game.seconds());

  if (playedLevel.IsQuestOrRoomQuest())
    Engine::ReportInformation("totalScenes {} level: {} levelStatus {}", playedLevel.NumScenes(),
                              playedLevel.Level(), Engine::EnumText(result.levelStatus));
  // If the reward and the next level were saved separately, a save could contain the reward while the level
  // still counts as unfinished.
  SaveTogether([&] { CreditRewardsAndMoveToNextLevel(outcome, ending); });
  Api::Commit();
  return outcome;
}

}  // namespace HiddenObject
