#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game-bridge/Ids.h"

namespace Engine {
struct Sprite;
}

// The data types of the story's tasks and rewards.
namespace Vantorel::Museum {

enum class TaskRunType { User, Auto };
ENUM_NAMES(TaskRunType, User, Auto)

struct TaskDefinition {
  Museum::TaskId TaskId;
  std::string Name;
  Museum::SequenceId SequenceId;
  int Cost = 0;
  std::string CostCurrency;
  // The tasks that follow this one; if there are none, completing this task ends the game.
  std::vector<Museum::TaskId> ChildTaskIds;
  TaskRunType Type = TaskRunType::User;
  int TaskGroupId = 0;
  FIELDS(TaskId, Name, SequenceId, Cost, CostCurrency, ChildTaskIds, Type, TaskGroupId)

  // The tasks that must be completed before this one; RenoDatabase fills them in.
  std::vector<Museum::TaskId> Parents;

  bool AutoPlay() const { return Type == TaskRunType::Auto; }
};

struct TaskGroupDefinition {
  int TaskGroupId = 0;
  std::string Name, RoomId;
  bool IsMainStoryline = false, IsDay = false;
  std::vector<TaskId> TaskIds;
  FIELDS(TaskGroupId, Name, RoomId, IsMainStoryline, IsDay, TaskIds)
};

struct RewardDefinition {
  std::string RewardId;  // a currency of the museum, or a reward of the hidden-object game
  int Quantity = 0;
  FIELDS(RewardId, Quantity)

  int Amount() const { return Quantity; }

  // Spare: not called by the game, but code outside this repository may use these functions.
  void Claim() const;
  std::shared_ptr<const Engine::Sprite> GetSprite(bool& isRewardOfHiddenObjectGame) const;
};

struct RewardGroupDefinition {
  int RewardGroupId = 0;
  std::string Name;
  std::vector<RewardDefinition> Rewards;
  FIELDS(RewardGroupId, Name, Rewards)
};

// The reward for day number `Day` of the daily streak, or for a player who comes back after `Day` days.
struct ReturnRewardDefinition {
  int RewardId = 0, Day = 0, RewardGroupId = 0;
  FIELDS(RewardId, Day, RewardGroupId)
};

struct MilestoneDefinition {
  int MilestoneId = 0;
  std::string Name;
  float GroupCompletionTrigger = 0;  // the fraction of the tasks that must be complete, from 0 to 1
  std::vector<RewardDefinition> Rewards;
  FIELDS(MilestoneId, Name, GroupCompletionTrigger, Rewards)
};

struct TaskGroupIdContainer {
  int TaskGroupId = 0;
  FIELDS(TaskGroupId)

  operator int() const { return TaskGroupId; }
};

// A set of task groups with common milestones. The player gets a reward for each milestone, when enough of
// the tasks are complete.
struct RewardTaskGroupDefinition {
  int RewardTaskGroupId = 0;
  std::string Name;
  std::vector<TaskGroupIdContainer> TaskGroups;
  std::vector<MilestoneDefinition> Milestones;
  FIELDS(RewardTaskGroupId, Name, TaskGroups, Milestones)
};

// A chapter of the story. The chapters are created at launch, and are not part of the content files.
struct GameChapter {
  int ChapterIdx = 0;
  std::string Name;
  std::vector<int> RewardTaskGroupIds;  // one for each day of the story in this chapter
  std::vector<TaskId> TaskIds;
  std::vector<int> EndOfDayTasksCounts;  // the number of tasks on each day of the story in this chapter
};

}  // namespace Vantorel::Museum
