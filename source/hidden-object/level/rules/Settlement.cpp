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

ScoringRules ConfiguredRules() {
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

FinishedTry HowItWent(const LevelTry& game, const PlayContext& played, int multiplierBonus) {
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

std::optional<UnlockFeatureType> FeatureAfter(const PlayContext& played) {
  const auto& timeline = RenovationGameApi::Timeline();
  if (played.IsMainLevel(timeline.showChallengesAfterLevel)) return UnlockFeatureType::Challenges;
  if (played.IsMainLevel(timeline.showQuestsAfterLevel)) return UnlockFeatureType::Quest;
  return std::nullopt;
}

void FinishSeries(Settlement& settled) {
  settled.endReward = {.isChallenge = settled.played.IsTimeChallenge(),
                       .rewards = settled.played.EndRewards()};
  for (const Reward& reward : settled.endReward->rewards)
    settled.endReward->holdings.push_back(HoldingOf(reward));
  const Quest* quest = QuestManager::Instance().currentQuest();
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  if (settled.played.IsTimeChallenge() && challenge) settled.endReward->name = challenge->name;
  if (settled.played.IsAnyQuest() && quest) {
    settled.endReward->name = quest->name;
    settled.questRoom = quest->roomQuestID;
  }
  settled.unlocked = settled.played.CompleteSeries();
  applyRewards(settled.endReward->rewards);
}

}  // namespace

Settlement SettleLevel(const Performance& performance, LevelTry& game) {
  const PlayContext played = PlayContext::Current();
  const LevelResult result =
      ScoreLevel(HowItWent(game, played, performance.multiplierBonus), ConfiguredRules());
  Engine::MustHold(!game.playingIsEnabled());
  Engine::MustHold(result.coins >= 0 && result.stars >= 0);
  Settlement settled{.played = played, .result = result, .wrongClicks = performance.wrongClicks};

  if (result.IsComplete()) {
    CarriedPoints::Drop(played, game);
  } else {
    CarriedPoints::Keep(played, result.totalPoints, result.levelProgress, game);
  }
  game.SetStarProgress(result.levelProgress);
  Engine::Preferences::SetInt(DoubleRewardSaved, 0);
  const PlayContext::Ending ending{.complete = result.IsComplete(),
                                   .numOfPlays = played.CountPlay(),
                                   .lastLevelTryPoints = result.lastLevelTryPoints,
                                   .levelProgress = result.levelProgress,
                                   .wrongClicks = performance.wrongClicks,
                                   .timeCompletionRatio = performance.timeCompletionRatio,
                                   .completedInSeconds = game.seconds()};

  if (played.IsAnyQuest())
    Engine::ReportInformation("totalScenes {} level: {} levelStatus {}", played.NumScenes(), played.Level(),
                              Engine::EnumText(result.levelStatus));
  // Make all changes in one step, so that no saved record contains the reward while the level still counts as
  // unfinished.
  PlayerRecord::Instance().Change([&](UserDataVO&) {
    if (result.IsComplete()) settled.unlocked = FeatureAfter(played);
    if (result.IsComplete() && played.IsLastScene()) FinishSeries(settled);
    played.ReportEnd(ending);
    Api::IncrementCoinsBalance(result.coins);
    if (result.stars > 0) Api::IncrementStarsCount(result.stars);
    if (result.IsComplete()) settled.isLastLevel = played.Advance();
  });
  Api::Commit();
  return settled;
}

}  // namespace HiddenObject
