#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game-bridge/Ids.h"

// What the player does in the museum, and gets for it.
namespace Engine {
struct Sprite;
}

namespace Vantorel::Museum {

enum class TaskRunType { User, Auto };
ENUM_NAMES(TaskRunType, User, Auto)

struct TaskDefinition {
  Museum::TaskId TaskId;
  std::string Name;
  Museum::SequenceId SequenceId;
  int Cost = 0;
  std::string CostCurrency;
  std::vector<Museum::TaskId> ChildTaskIds;  // the task that has none ends the game
  TaskRunType Type = TaskRunType::User;
  int TaskGroupId = 0;
  FIELDS(TaskId, Name, SequenceId, Cost, CostCurrency, ChildTaskIds, Type, TaskGroupId)

  std::vector<Museum::TaskId> Parents;  // found by the RenoDatabase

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
  std::string RewardId;  // one of the museum's currencies, or else something of the hidden-object half's
  int Quantity = 0;
  FIELDS(RewardId, Quantity)

  int Amount() const { return Quantity; }

  // Spare: nothing calls these at present; see BalanceManager.
  void Claim() const;
  std::shared_ptr<const Engine::Sprite> GetSprite(bool& fromCoreGame) const;
};

struct RewardGroupDefinition {
  int RewardGroupId = 0;
  std::string Name;
  std::vector<RewardDefinition> Rewards;
  FIELDS(RewardGroupId, Name, Rewards)
};

// What a day of a streak brings, or an absence of that many days.
struct ReturnRewardDefinition {
  int RewardId = 0, Day = 0, RewardGroupId = 0;
  FIELDS(RewardId, Day, RewardGroupId)
};

struct MilestoneDefinition {
  int MilestoneId = 0;
  std::string Name;
  float GroupCompletionTrigger = 0;  // the share of the tasks that must be complete, 0..1
  std::vector<RewardDefinition> Rewards;
  FIELDS(MilestoneId, Name, GroupCompletionTrigger, Rewards)
};

struct TaskGroupIdContainer {
  int TaskGroupId = 0;
  FIELDS(TaskGroupId)

  operator int() const { return TaskGroupId; }
};

// Task groups whose common progress pays at milestones.
struct RewardTaskGroupDefinition {
  int RewardTaskGroupId = 0;
  std::string Name;
  std::vector<TaskGroupIdContainer> TaskGroups;
  std::vector<MilestoneDefinition> Milestones;
  FIELDS(RewardTaskGroupId, Name, TaskGroups, Milestones)
};

// A chapter of the story, put together at launch.
struct GameChapter {
  int ChapterIdx = 0;
  std::string Name;
  std::vector<int> RewardTaskGroupIds;
  std::vector<TaskId> TaskIds;
  std::vector<int> EndOfDayTasksCounts;  // one for each reward task group
};

}  // namespace Vantorel::Museum
