#pragma once

#include "museum/data/content/TaskRecords.h"
#include "ui/UiIntent.h"

namespace Vantorel::Museum {

class TaskIntent : public Zelbrook::Vtui::UiIntent {
 public:
  static constexpr const char* Slug = "Task";
  explicit TaskIntent(TaskDefinition task = {}) : Task(std::move(task)) {}
  void Setup(const Zelbrook::Utils::QueryArguments& arguments) override;

  TaskDefinition Task;
};

// Rewards to show. Whoever has them first, the opener or the screen, claims them; they are paid once.
class RewardsIntent : public Zelbrook::Vtui::UiAwaitCloseIntent {
 public:
  explicit RewardsIntent(std::vector<RewardDefinition> rewards) : Rewards(std::move(rewards)) {}
  explicit RewardsIntent(const RewardGroupDefinition& group) : Rewards(group.Rewards) {}
  // Marks the milestones as reached, and takes the rewards of those that were not before.
  RewardsIntent(const std::vector<MilestoneDefinition>& milestones, bool& anyIsNew);

  void Claim();

  std::vector<RewardDefinition> Rewards;

 private:
  bool isClaimed_ = false;
};

}  // namespace Vantorel::Museum
