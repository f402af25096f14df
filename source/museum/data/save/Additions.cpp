#include "museum/data/save/Additions.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/tasks/Storyteller.h"

namespace Vantorel::Museum {
namespace {

bool Knows(const SaveFile& save, ObjectId objectId) {
  return std::ranges::count(save.ObjectActivePlacementsKeys, objectId) > 0;
}

// Whether it changes the look of something that the save doesn't know. What it changes is its first argument.
bool FurnishesAddition(const SequenceItemId& item, const SaveFile& save) {
  const auto* call =
      item.Type == SequenceItemId::kActionCall ? RenoDatabase::ActionCallDefinition(item.Id) : nullptr;
  const auto* action = call ? RenoDatabase::ActionMetadata(call->ActionId) : nullptr;
  if (!action || call->Arguments.empty()) return false;
  if (action->EngineId == "TransferPlacementIndex") return false;  // the player may have chosen another since
  const ArgumentValue& subject = call->Arguments.front();
  if (action->EngineId == "UnlockRoom")
    return std::ranges::count(save.RoomStates, subject.StringValue, &RoomState::RoomId) == 0;
  if (action->EngineScope == "Object") return !Knows(save, ObjectId(subject.IntValue()));
  const auto* group = action->EngineScope == "ObjectGroup"
                          ? RenoDatabase::ObjectGroupDefinition(ObjectGroupId(subject.IntValue()))
                          : nullptr;
  return group && std::ranges::none_of(group->ObjectIds, [&](ObjectId id) { return Knows(save, id); });
}

// What has joined a group since looks like the rest of it.
void MatchGroups(const SaveFile& save) {
  for (const ObjectGroupDefinition& group : RenoDatabase::AllObjectGroupDefinitions()) {
    const auto known = std::ranges::find_if(group.ObjectIds, [&](ObjectId id) { return Knows(save, id); });
    const auto* model = known == group.ObjectIds.end() ? nullptr : RenoDatabase::ObjectDefinition(*known);
    if (!group.IsUpgradeGroup || !model) continue;
    const int look = model->CurrentPlacementIndex;
    for (const ObjectId id : group.ObjectIds) {
      const auto* addition = Knows(save, id) ? nullptr : RenoDatabase::ObjectDefinition(id);
      if (addition) SaveSections::Current().Placement.Raise(*addition, look);
    }
  }
}

}  // namespace

void FurnishAdditions(const SaveFile& save) {
  MatchGroups(save);
  for (const TaskId taskId : save.CompletedTasks) {
    const auto* task = RenoDatabase::TaskDefinition(taskId);
    const auto* sequence = task ? RenoDatabase::SequenceDefinition(task->SequenceId) : nullptr;
    if (!sequence) continue;
    const std::vector<SequenceItemId> items = sequence->ChildSequenceItemIds;
    for (int i = 0; i < std::ssize(items); ++i) {
      if (FurnishesAddition(items[i], save)) Story().ExecuteSequenceImmediate(task->SequenceId, i, i + 1);
    }
  }
}

}  // namespace Vantorel::Museum
