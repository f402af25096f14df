#include "story/Rewards.h"

#include "game-bridge/Reward.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kMaxPercent = 100;

std::vector<RewardDefinition> ParseRewards(Line line) {
  std::vector<RewardDefinition> gifts;
  for (const auto& [id, quantity] : std::exchange(line.values, {})) {
    const auto* kind = Vantorel::RenovationGame::FindStoryReward(id);
    if (!kind) throw Mistake("there is no reward '{}'", id);
    // Use the museum's own spelling of the reward, because it distinguishes upper and lower case.
    gifts.push_back({std::string(kind->storyName), ParseInt(quantity)});
  }
  line.CheckForUnknownSettings(2);
  if (gifts.empty()) throw Mistake("this reward is empty");
  return gifts;
}

}  // namespace

MilestoneDefinition ParseMilestone(Line line, int day) {
  if (line.words[0] != "milestone") throw Mistake("only milestones can be indented below a day");
  const int percent = ParseInt(line.Word(1));
  if (percent < 1 || percent > kMaxPercent) throw Mistake("a milestone must be between 1 and 100 percent");
  const std::string name = fmt::format("day {} at {}", day, percent);
  return {StableId(name), name, static_cast<float>(percent) / kMaxPercent, ParseRewards(line)};
}

void AddVisitReward(Line line, std::vector<ReturnRewardDefinition>& list, CompilerState& state) {
  const int day = ParseInt(line.Word(1));
  const std::string name = fmt::format("{} {}", line.words[0], day);
  const int id = StableId(name);
  state.symbols.Define("Reward", name, id);
  state.content.RewardGroups.push_back({id, name, ParseRewards(line)});
  list.push_back({id, day, id});
}

}  // namespace ContentBuilder::Story
