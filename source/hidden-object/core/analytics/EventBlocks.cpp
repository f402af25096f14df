#include "hidden-object/core/analytics/EventBlocks.h"

#include "hidden-object/core/config/ConfApi.h"
#include "hidden-object/core/levels/AssetsManager.h"
#include "hidden-object/core/quests/QuestManager.h"
#include "hidden-object/core/quests/TimeChallengeManager.h"
#include "services/reports/Analytics.h"

namespace HiddenObject::EventBlocks {

using Engine::EnumText;
using metagame::Api;

namespace {

constexpr char kNotAvailable[] = "na";
constexpr size_t kReportedChallengeRewards = 3, kReportedQuestRewards = 5;

const LevelConfigVO& CurrentLevelConfig() {
  return AssetsManager::Instance().currentLevelConfigVo;
}

AnalyticsEventParameters Balances() {
  return {{"coins", Api::GetCoins()}, {"energy", Api::GetEnergy()}, {"stars", Api::GetStars()}};
}

AnalyticsEventParameters BoosterCounts() {
  const UserDataVO& user = PlayerRecord::Instance().Get();
  return {{"hints", user.NumHints}, {"scanners", user.NumScanners},
          {"times", user.NumTimes}, {"pinballs", user.NumPinballs},
          {"xrays", user.NumXRays}, {"flashlights", user.NumFlashlights},
          {"keys", user.NumKeys},   {"maxBoosters", user.NumMaxBoosts}};
}

AnalyticsEventParameters RewardParameters(const std::string& prefix,
                                          const std::vector<TimeChallengeReward>& rewards, size_t count) {
  AnalyticsEventParameters parameters;
  for (size_t i = 0; i < count; ++i)
    parameters.push_back({fmt::format("{}reward{}", prefix, i + 1), GetRewardData(rewards, i)});
  return parameters;
}

// The event always has three parameters for rewards. If a challenge has fewer rewards, all three are "na".
AnalyticsEventParameters ChallengeRewardParameters(const std::vector<TimeChallengeReward>& rewards) {
  const std::vector<TimeChallengeReward> noRewards;
  const bool hasTooFewRewards = rewards.size() < kReportedChallengeRewards;
  return RewardParameters("ch_", hasTooFewRewards ? noRewards : rewards, kReportedChallengeRewards);
}

// The player's progress in a quest or challenge, as the player's data contain it.
struct SavedProgress {
  int currentLevel, numLevels;
  bool isCompleted;
};

SavedProgress ReadQuestProgress(const UserDataVO& user, bool isRoomQuest) {
  return isRoomQuest ? SavedProgress{user.rq_Level, user.rq_NumScenes, user.rq_Completed}
                     : SavedProgress{user.q_Level, user.q_NumScenes, user.q_Completed};
}

AnalyticsEventParameters ProgressParameters(const std::string& prefix,
                                            const std::vector<LevelConfigVO>& levels,
                                            const SavedProgress& progress) {
  const int currentLevel = progress.currentLevel;
  const bool exists = currentLevel >= 0 && currentLevel < std::ssize(levels);
  const LevelConfigVO* level = exists ? &levels[currentLevel] : nullptr;
  return {{prefix + "numScenes", progress.numLevels},
          {prefix + "sceneArtSet", level ? level->artset : kNotAvailable},
          {prefix + "sceneIdx", level ? level->sceneIDX : -1},
          {prefix + "playMode", level ? EnumText(level->playMode) : kNotAvailable},
          {prefix + "completed", BoolText(progress.isCompleted)}};
}

}  // namespace

AnalyticsEventParameter getLevelParam() {
  return {Services::Analytics::ParameterLevel, Api::GetLevel()};
}

AnalyticsEventParameter getLevelNumParam() {
  return {"level_num", Api::GetLevel()};
}

AnalyticsEventParameter getLevelInfo() {
  const LevelConfigVO& level = CurrentLevelConfig();
  return {"Level_Info", fmt::format("{}_{}", level.artset, level.sceneIDX)};
}

AnalyticsEventParameter getPlayMode() {
  return {"Play_Mode", EnumText(CurrentLevelConfig().playMode)};
}

AnalyticsEventParameter getConfig() {
  return {"Remote_Config", ConfApi::GET_REMOTE_CONF()};
}

AnalyticsEventParameter getABLevelConfig() {
  return {"Level_AB_Config", ConfApi::GET_LEVEL_AB_CONF()};
}

AnalyticsEventParameters getLevelParams() {
  return {getLevelParam(), getLevelNumParam(), getLevelInfo(),
          getPlayMode(),   getConfig(),        getABLevelConfig()};
}

AnalyticsEventParameters getLevelParamsWithoutPlayMode() {
  return {getLevelParam(), getLevelNumParam(), getLevelInfo(), getConfig(), getABLevelConfig()};
}

AnalyticsEventParameters getCurrencyInfos() {
  return Balances() + BoosterCounts();
}

AnalyticsEventParameters getChallengeParams() {
  const auto& challenge = TimeChallengeManager::Instance().currentChallenge;
  const PlayerRecord& player = PlayerRecord::Instance();
  if (!challenge || !player.IsLoaded()) return {};
  const UserDataVO& user = player.Get();
  return AnalyticsEventParameters{
             {"ch_idx", challenge->idx}, {"ch_current_level", user.ch_Level}, {"ch_name", challenge->name}} +
         ChallengeRewardParameters(challenge->reward) +
         ProgressParameters("ch_", challenge->levels, {user.ch_Level, user.ch_NumScenes, user.ch_Completed});
}

AnalyticsEventParameters getQuestParams(bool isRoomQuest) {
  const QuestManager& quests = QuestManager::Instance();
  const Quest* quest = isRoomQuest ? quests.currentRoomQuest() : quests.currentQuest();
  const PlayerRecord& player = PlayerRecord::Instance();
  if (!quest || !player.IsLoaded()) return {};
  const std::vector<LevelConfigVO>& levels = quest->scenes;
  const SavedProgress progress = ReadQuestProgress(player.Get(), isRoomQuest);
  constexpr char kPrefixOfNames[] = "q_";
  return AnalyticsEventParameters{{"isRoomQuest", BoolText(isRoomQuest)},
                                  {"q_current_level", progress.currentLevel},
                                  {"q_name", quest->name}} +
         RewardParameters(kPrefixOfNames, quest->rewards, kReportedQuestRewards) +
         ProgressParameters(kPrefixOfNames, levels, progress);
}

std::string GetRewardData(const std::vector<TimeChallengeReward>& rewards, size_t rewardIndex) {
  if (rewardIndex >= rewards.size()) return kNotAvailable;
  return fmt::format("{}_{}", rewards[rewardIndex].type, rewards[rewardIndex].quantity);
}

AnalyticsEventParameters getStandardAnalyticsParameters() {
  const AnalyticsEventParameters level{
      {"level", Api::GetLevel()}, {"level_info", getLevelInfo().value}, {"play_mode", getPlayMode().value}};
  return Balances() + level + BoosterCounts() +
         AnalyticsEventParameters{{"level_ab_config", getABLevelConfig().value}};
}

std::string BoolText(bool value) {
  return value ? "True" : "False";
}

}  // namespace HiddenObject::EventBlocks
