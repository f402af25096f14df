#pragma once

#include "museum/data/content/TaskRecords.h"
#include "ui/UiIntent.h"

namespace Vantorel::Museum {

class TaskIntent : public Zelbrook::Vtui::UiIntent {
 public:
  static constexpr const char* Slug = "Task";
  explicit TaskIntent(TaskDefinition task = {}) : Task(std::move(task)) {}
  void Setup(const Zelbrook::Utils::QueryArguments& screenArguments) override;

  TaskDefinition Task;
};

// Rewards that a screen shows. Both the screen and the code that opens it can call Claim, but the player gets
// the rewards only once.
class RewardsIntent : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  explicit RewardsIntent(std::vector<RewardDefinition> rewards) : Rewards(std::move(rewards)) {}
  explicit RewardsIntent(const RewardGroupDefinition& group) : Rewards(group.Rewards) {}
  // Marks the milestones as reached. `Rewards` will contain the rewards of the milestones that were not
  // reached before. Sets `anyIsNew` to whether there were such milestones.
  RewardsIntent(const std::vector<MilestoneDefinition>& milestones, bool& anyIsNew);

  void Claim();

  std::vector<RewardDefinition> Rewards;

 private:
  bool isClaimed_ = false;
};

}  // namespace Vantorel::Museum
