#include "museum/data/save/Additions.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/tasks/Storyteller.h"

namespace Vantorel::Museum {
namespace {

// A save contains only the objects that no longer have their first look.
bool HasObject(const SaveFile& save, ObjectId objectId) {
  return std::ranges::count(save.ObjectActivePlacementsKeys, objectId) > 0;
}

// Returns whether a script call changes an object, a group or a room that the save doesn't contain. The first
// argument of the call identifies the object, group or room.
bool IsForNewContent(const SequenceItemId& item, const SaveFile& save) {
  const auto* call =
      item.Type == SequenceItemId::kActionCall ? RenoDatabase::ActionCallDefinition(item.Id) : nullptr;
  const auto* action = call ? RenoDatabase::ActionMetadata(call->ActionId) : nullptr;
  if (!action || call->Arguments.empty()) return false;
  // This call copies the look of another object, which the player may have changed since then.
  if (action->EngineId == "TransferPlacementIndex") return false;
  const ArgumentValue& subject = call->Arguments.front();
  if (action->EngineId == "UnlockRoom")
    return std::ranges::count(save.RoomStates, subject.StringValue, &RoomState::RoomId) == 0;
  if (action->EngineScope == "Object") return !HasObject(save, ObjectId(subject.IntValue()));
  const auto* group = action->EngineScope == "ObjectGroup"
                          ? RenoDatabase::ObjectGroupDefinition(ObjectGroupId(subject.IntValue()))
                          : nullptr;
  return group && std::ranges::none_of(group->ObjectIds, [&](ObjectId id) { return HasObject(save, id); });
}

// Objects that were added to an upgrade group after this save was made get the same look as the group's other
// objects.
void MatchGroupLooks(const SaveFile& save) {
  for (const ObjectGroupDefinition& group : RenoDatabase::AllObjectGroupDefinitions()) {
    const auto known =
        std::ranges::find_if(group.ObjectIds, [&](ObjectId id) { return HasObject(save, id); });
    const auto* knownObject =
        known == group.ObjectIds.end() ? nullptr : RenoDatabase::ObjectDefinition(*known);
    if (!group.IsUpgradeGroup || !knownObject) continue;
    const int look = knownObject->CurrentPlacementIndex;
    for (const ObjectId id : group.ObjectIds) {
      const auto* newObject = HasObject(save, id) ? nullptr : RenoDatabase::ObjectDefinition(id);
      if (newObject) SaveSections::Current().Placement.Raise(*newObject, look);
    }
  }
}

}  // namespace

void ApplyCompletedTasksToNewContent(const SaveFile& save) {
  MatchGroupLooks(save);
  for (const TaskId taskId : save.CompletedTasks) {
    const auto* task = RenoDatabase::TaskDefinition(taskId);
    const auto* sequence = task ? RenoDatabase::SequenceDefinition(task->SequenceId) : nullptr;
    if (!sequence) continue;
    const std::vector<SequenceItemId> items = sequence->ChildSequenceItemIds;
    for (int i = 0; i < std::ssize(items); ++i) {
      if (IsForNewContent(items[i], save)) Story().ExecuteSequenceImmediate(task->SequenceId, i, i + 1);
    }
  }
}

}  // namespace Vantorel::Museum
