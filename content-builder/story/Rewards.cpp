#include "story/Rewards.h"

#include "game-bridge/Reward.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kMaxPercent = 100;

RewardDefinition ParseReward(const std::string& rewardName, const std::string& quantity) {
  const auto* rewardType = Vantorel::RenovationGame::FindRewardByNameInStory(rewardName);
  if (!rewardType) throw Mistake("there is no reward '{}'", rewardName);
  // The story may spell the name differently, for example "Coin" instead of "coin". Store the game's own
  // spelling, because some parts of the game distinguish upper and lower case.
  return {std::string(rewardType->nameInStory), ParseInt(quantity)};
}

// Reads the rewards at the end of a line such as "milestone 50 coin=100 hint=1".
std::vector<RewardDefinition> ParseRewards(ScriptLine line) {
  constexpr size_t kWordCountBeforeRewards = 2;
  std::vector<RewardDefinition> rewards;
  for (const auto& [rewardName, quantity] : line.PopAllValues())
    rewards.push_back(ParseReward(rewardName, quantity));
  line.ThrowIfHasUnreadParts(kWordCountBeforeRewards);
  if (rewards.empty()) throw Mistake("this reward is empty");
  return rewards;
}

}  // namespace

MilestoneDefinition ParseMilestone(ScriptLine line, int dayOfStory) {
  if (line.words[0] != "milestone") throw Mistake("only milestones can be indented below a day");
  const int percent = ParseInt(line.Word(1));
  if (percent < 1 || percent > kMaxPercent) throw Mistake("a milestone must be between 1 and 100 percent");
  const std::string name = fmt::format("day {} at {}", dayOfStory, percent);
  return {StableId(name), name, static_cast<float>(percent) / kMaxPercent, ParseRewards(line)};
}

void AddRewardForOpeningGame(ScriptLine line, std::vector<ReturnRewardDefinition>& dailyOrReturnRewards,
                             StoryCompilerState& state) {
  const int day = ParseInt(line.Word(1));
  const std::string name = fmt::format("{} {}", line.words[0], day);
  const int id = StableId(name);
  state.symbols.Define("Reward", name, id);
  state.content.RewardGroups.push_back({id, name, ParseRewards(line)});
  dailyOrReturnRewards.push_back({id, day, id});
}

}  // namespace ContentBuilder::Story
