/*
 * Fills the intents of the task and reward screens. Building a RewardsIntent from milestones
 * already marks them as reached, but the player gets the rewards only when Claim is called.
 */
#include "museum/scripting/intents/TaskIntents.h"

#include "museum/data/balances/BalanceManager.h"
#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/Progression.h"

namespace Vantorel::Museum {

void TaskIntent::Setup(const Zelbrook::Utils::QueryArguments& screenArguments) {
  if (!screenArguments.contains("taskId")) return;
  if (const auto* task =
          RenoDatabase::TaskDefinition(TaskId(Value<int>(screenArguments, "taskId")), "In task UI intent"))
    Task = *task;
}

RewardsIntent::RewardsIntent(const std::vector<MilestoneDefinition>& milestones, bool& anyIsNew) {
  anyIsNew = false;
  for (const MilestoneDefinition& milestone : milestones) {
    if (Progression::SetMilestoneReached(milestone.MilestoneId)) continue;
    // Set even if the milestone has no rewards, so this can be true while Rewards is empty.
    anyIsNew = true;
    for (const RewardDefinition& reward : milestone.Rewards) {
      const auto alike = std::ranges::find(Rewards, reward.RewardId, &RewardDefinition::RewardId);
      // Adds up rewards with the same id: 5 and then 3 of one RewardId become a single entry of 8.
      alike == Rewards.end() ? Rewards.push_back(reward) : void(alike->Quantity += reward.Quantity);
    }
  }
}

void RewardsIntent::Claim() {
  // The flag is set before anything is paid out, so a call made during the loop also does nothing.
  if (std::exchange(isClaimed_, true)) return;
  for (const RewardDefinition& reward : Rewards) BalanceManager::Claim(reward);
}

}  // namespace Vantorel::Museum
