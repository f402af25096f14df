#include "story/Rewards.h"

#include "game-bridge/Reward.h"

namespace ContentBuilder::Story {
namespace {

constexpr int kAllPercent = 100;

std::vector<RewardDefinition> ReadGifts(Line line) {
  std::vector<RewardDefinition> gifts;
  for (const auto& [id, quantity] : std::exchange(line.values, {})) {
    const auto* kind = Vantorel::RenovationGame::FindStoryReward(id);
    if (!kind) throw Mistake("there is no reward '{}'", id);
    gifts.push_back({std::string(kind->storyName), WholeNumber(quantity)});  // the museum minds upper case
  }
  line.ExpectNoMore(2);
  if (gifts.empty()) throw Mistake("this gives nothing");
  return gifts;
}

}  // namespace

MilestoneDefinition ReadMilestone(Line line, int day) {
  if (line.words[0] != "milestone") throw Mistake("a day has only milestones below it");
  const int percent = WholeNumber(line.Word(1));
  if (percent < 1 || percent > kAllPercent) throw Mistake("a milestone lies at 1 to 100 per cent");
  const std::string name = fmt::format("day {} at {}", day, percent);
  return {StableId(name), name, static_cast<float>(percent) / kAllPercent, ReadGifts(line)};
}

void AddVisitReward(Line line, std::vector<ReturnRewardDefinition>& list, Draft& draft) {
  const int day = WholeNumber(line.Word(1));
  const std::string name = fmt::format("{} {}", line.words[0], day);
  const int id = StableId(name);
  draft.glossary.Define("Reward", name, id);
  draft.content.RewardGroups.push_back({id, name, ReadGifts(line)});
  list.push_back({id, day, id});
}

}  // namespace ContentBuilder::Story
