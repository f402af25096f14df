/*
 * Turns an ended attempt into a score and books everything that follows from it.
 * ScoreAndRewardLevel() scores first, then saves or deletes the carried points, and finally
 * credits rewards and advances the player in one change of the player's record. The LevelOutcome
 * travels through these steps and collects what was unlocked, which rewards were given and whether
 * levels are left. The order matters, because several steps overwrite values that earlier ones
 * read.
 */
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

// Must run before CarryPointsToNextAttemptIfIncomplete(), which replaces levelPoints and
// starProgress in the attempt. Afterwards the points of this attempt would be taken for those of
// earlier ones.
FinishedAttempt DescribeAttempt(const LevelAttempt& attempt, const PlayContext& playedLevel,
                                int multiplierBonus) {
  return {.mainTrack = playedLevel.IsOnMainLevelTrack(),
          .level = playedLevel.Level(),
          .tutLevel = Shared<TutorialSO>().tutLevel,
          .gameScore = attempt.gameScore(),
          .seconds = attempt.seconds(),
          .multiplierBonus = multiplierBonus,
          .maxBonusActive = attempt.maxBonusActive(),
          .levelPoints = attempt.levelPoints(),
          .starProgress = attempt.starProgress()};
}

std::optional<UnlockFeatureType> FeatureUnlockedBy(const PlayContext& playedLevel) {
  const auto& timeline = RenovationGameApi::Timeline();
  // If both features are set to the same level, only the challenges are announced.
  if (playedLevel.IsMainTrackLevel(timeline.showChallengesAfterLevel)) return UnlockFeatureType::Challenges;
  if (playedLevel.IsMainTrackLevel(timeline.showQuestsAfterLevel)) return UnlockFeatureType::Quest;
  return std::nullopt;
}

std::string NameOfChallengeOrQuest(const PlayContext& playedLevel) {
  const Quest* quest = QuestManager::Instance().currentQuest();
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  if (playedLevel.IsTimeChallenge() && challenge) return challenge->name;
  // The name is empty if the level belongs to neither, or if no current challenge or quest is set.
  return playedLevel.IsAnyKindOfQuest() && quest ? quest->name : "";
}

// Call this before the rewards are credited, because the result contains what the player has now.
ChallengeOrQuestReward DescribeRewardsAndOwnedAmounts(const PlayContext& playedLevel) {
  ChallengeOrQuestReward description{.name = NameOfChallengeOrQuest(playedLevel),
                                     .isChallenge = playedLevel.IsTimeChallenge(),
                                     .rewards = playedLevel.CompletionRewards()};
  // Adds one amount per reward, in the same order, so both lists can be read by the same index.
  for (const Reward& reward : description.rewards)
    description.amountsBefore.push_back({OwnedAmountOf(reward), reward.type});
  return description;
}

// Called only for the last level of a challenge or quest, once it is complete. The quest's room
// and the owned amounts are read first, because saving the completion and applying the rewards
// come afterwards.
void FinishChallengeOrQuest(LevelOutcome& outcome) {
  const PlayContext& playedLevel = outcome.playedLevel;
  const Quest* quest = QuestManager::Instance().currentQuest();
  if (playedLevel.IsAnyKindOfQuest() && quest) outcome.questRoom = quest->roomQuestID;
  outcome.endReward = DescribeRewardsAndOwnedAmounts(playedLevel);
  // Replaces the feature that FeatureUnlockedBy() may have stored before.
  outcome.unlockedFeature = playedLevel.SaveCompletionAndGetUnlockedFeature();
  applyRewards(outcome.endReward->rewards);
}

void CarryPointsToNextAttemptIfIncomplete(const PlayContext& playedLevel, const LevelResult& result,
                                          LevelAttempt& attempt) {
  if (result.IsLevelComplete()) {
    CarriedPoints::DeleteSavedPoints(playedLevel, attempt);
  } else {
    // totalPoints replaces the saved value, so it has to include the points of earlier attempts.
    CarriedPoints::SavePointsForNextAttempt(playedLevel, result.totalPoints, result.levelProgress, attempt);
  }
  // Needed above all for a completed level, because DeleteSavedPoints() resets only the points in
  // the attempt. After saving, the attempt already has this progress.
  attempt.SetStarProgress(result.levelProgress);
}

// Coins and stars are credited for incomplete levels too, in the amounts that the result contains.
// Unlocking, finishing a challenge or quest, and advancing require a complete level.
void CreditRewardsAndMoveToNextLevel(LevelOutcome& outcome, const PlayContext::LevelEndAnalytics& levelEnd) {
  const PlayContext& playedLevel = outcome.playedLevel;
  const LevelResult& result = outcome.result;
  if (result.IsLevelComplete()) outcome.unlockedFeature = FeatureUnlockedBy(playedLevel);
  // Has to come before the coins are credited below, so that amountsBefore doesn't include the
  // coins and stars of this level.
  if (result.IsLevelComplete() && playedLevel.IsLastLevelOfChallengeOrQuest())
    FinishChallengeOrQuest(outcome);
  playedLevel.ReportLevelEndToAnalytics(levelEnd);
  Api::IncrementCoinsBalance(result.coins);
  if (result.stars > 0) Api::IncrementStarsCount(result.stars);
  // Comes last, so that the steps above run while the player's record still points to the level
  // that was played.
  if (result.IsLevelComplete()) outcome.isLastLevel = playedLevel.AdvancePlayerAndCheckIfNoLevelsLeft();
}

// Deletes the saved double rewards, because they apply to only one level, which has ended now.
void EndDoubleRewardsOfThisLevel() {
  Engine::Preferences::SetInt(DoubleRewardSaved, 0);
}

PlayContext::LevelEndAnalytics DescribeForAnalytics(const LevelResult& result,
                                                    const AttemptStatistics& statistics, int numOfPlays,
                                                    int playedSeconds) {
  return {.complete = result.IsLevelComplete(),
          .numOfPlays = numOfPlays,
          .lastLevelTryPoints = result.lastLevelTryPoints,
          .levelProgress = result.levelProgress,
          .wrongClicks = statistics.wrongClicks,
          .timeCompletionRatio = statistics.timeCompletionRatio,
          .completedInSeconds = playedSeconds};
}

void LogLevelOfQuest(const PlayContext& playedLevel, LevelStatus status) {
  Engine::ReportInformation("totalScenes {} level: {} levelStatus {}",
                            playedLevel.LevelCountOfChallengeOrQuest(), playedLevel.Level(),
                            Engine::EnumText(status));
}

// Credits the rewards and moves on to the next level in one change of the player's record. Otherwise a save
// could contain the reward while the level still counts as unfinished.
void SaveRewardsAndNextLevelTogether(LevelOutcome& outcome, const PlayContext::LevelEndAnalytics& levelEnd) {
  // The outcome is captured by reference, so the fields filled in the callback are there when the
  // caller returns it.
  PlayerRecord::Instance().Change([&](UserDataVO&) { CreditRewardsAndMoveToNextLevel(outcome, levelEnd); });
  // This commit also follows the saving of carried points, which requires one.
  Api::CommitSave();
}

}  // namespace

LevelOutcome ScoreAndRewardLevel(const AttemptStatistics& statistics, LevelAttempt& attempt) {
  // Read once, before the player advances. The later steps use this object, because the current
  // level may be a different one by then.
  const PlayContext playedLevel = PlayContext::Current();
  const LevelResult result = ScoreLevel(DescribeAttempt(attempt, playedLevel, statistics.multiplierBonus),
                                        ScoringRulesFromConfiguration());
  // Play must have been stopped already, so that the score and the seconds are final when they are
  // read.
  Engine::MustHold(!attempt.playingIsEnabled());
  // A negative number of coins would reduce the player's balance when it is credited.
  Engine::MustHold(result.coins >= 0 && result.stars >= 0);
  CarryPointsToNextAttemptIfIncomplete(playedLevel, result, attempt);
  EndDoubleRewardsOfThisLevel();
  // Counts each attempt that is scored, complete or not. The new number is also reported to
  // analytics.
  const int numOfPlays = playedLevel.IncrementSavedNumOfPlays();
  const auto analyticsData = DescribeForAnalytics(result, statistics, numOfPlays, attempt.seconds());
  if (playedLevel.IsAnyKindOfQuest()) LogLevelOfQuest(playedLevel, result.levelStatus);
  // The remaining fields are filled in by the next call, and stay at their defaults where nothing
  // was unlocked or finished.
  LevelOutcome outcome{.playedLevel = playedLevel, .result = result, .wrongClicks = statistics.wrongClicks};
  SaveRewardsAndNextLevelTogether(outcome, analyticsData);
  return outcome;
}

}  // namespace HiddenObject
