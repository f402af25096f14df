#include "museum/data/save/Additions.h"

#include "museum/data/content/RenoDatabase.h"
#include "museum/data/save/SaveSections.h"
#include "museum/data/tasks/Storyteller.h"

namespace Vantorel::Museum {
namespace {

// Returns whether the save contains the object. It doesn't contain objects that still have the design with
// which the game begins.
bool IsObjectInSave(const SaveFile& save, ObjectId objectId) {
  return std::ranges::count(save.ObjectActivePlacementsKeys, objectId) > 0;
}

bool IsRoomInSave(const SaveFile& save, const std::string& roomId) {
  return std::ranges::count(save.RoomStates, roomId, &RoomState::RoomId) > 0;
}

// Returns whether the group exists, but none of its objects is in the save.
bool IsGroupMissingInSave(const SaveFile& save, ObjectGroupId groupId) {
  const auto* group = RenoDatabase::ObjectGroupDefinition(groupId);
  return group &&
         std::ranges::none_of(group->ObjectIds, [&](ObjectId id) { return IsObjectInSave(save, id); });
}

// Returns whether a script call changes an object, a group or a room that the save doesn't contain. The first
// argument of the call identifies the object, group or room.
bool ChangesContentMissingInSave(const ActionCallDefinition& call, const SaveFile& save) {
  const auto* action = RenoDatabase::ActionMetadata(call.ActionId);
  if (!action || call.Arguments.empty()) return false;
  const std::string& methodName = action->EngineId;
  const std::string& typeOfChangedThing = action->EngineScope;
  // The player may have changed the other object since then.
  const bool copiesDesignOfOtherObject = methodName == "TransferPlacementIndex";
  if (copiesDesignOfOtherObject) return false;
  const ArgumentValue& id = call.Arguments.front();
  if (methodName == "UnlockRoom") return !IsRoomInSave(save, id.StringValue);
  if (typeOfChangedThing == "Object") return !IsObjectInSave(save, ObjectId(id.IntValue()));
  if (typeOfChangedThing == "ObjectGroup") return IsGroupMissingInSave(save, ObjectGroupId(id.IntValue()));
  return false;
}

// Repeats some calls of a completed task's script: those that change an object, a group or a room that the
// save doesn't contain.
void RepeatScriptForContentMissingInSave(const SequenceDefinition& completedScript, const SaveFile& save) {
  // Copies, because the script calls can change the database.
  const SequenceId sequenceId = completedScript.SequenceItemId;
  const std::vector<SequenceItemId> items = completedScript.ChildSequenceItemIds;
  for (int i = 0; i < std::ssize(items); ++i) {
    const auto* call = items[i].Type == SequenceItemId::kActionCall
                           ? RenoDatabase::ActionCallDefinition(items[i].Id)
                           : nullptr;
    if (call && ChangesContentMissingInSave(*call, save))
      Story().ExecuteSequenceImmediate(sequenceId, /*startIndex=*/i, /*endIndex=*/i + 1);
  }
}

// Returns the group's first object that is in the save, or null.
const ObjectDefinition* FindSavedObject(const ObjectGroupDefinition& group, const SaveFile& save) {
  const auto savedId =
      std::ranges::find_if(group.ObjectIds, [&](ObjectId id) { return IsObjectInSave(save, id); });
  return savedId == group.ObjectIds.end() ? nullptr : RenoDatabase::ObjectDefinition(*savedId);
}

void SetDesignOfObjectsAddedAfterSave(const ObjectGroupDefinition& group, int designIndex,
                                      const SaveFile& save) {
  for (const ObjectId id : group.ObjectIds) {
    const bool wasAddedAfterSave = !IsObjectInSave(save, id);
    const ObjectDefinition* object = wasAddedAfterSave ? RenoDatabase::ObjectDefinition(id) : nullptr;
    if (object) SaveSections::Current().ShowDesign.Raise(*object, designIndex);
  }
}

// Objects that were added to an upgrade group after this save was made get the same design as the group's
// other objects.
void GiveObjectsAddedAfterSaveTheDesignOfTheirGroup(const SaveFile& save) {
  for (const ObjectGroupDefinition& group : RenoDatabase::AllObjectGroupDefinitions()) {
    const ObjectDefinition* savedObject = group.IsUpgradeGroup ? FindSavedObject(group, save) : nullptr;
    if (savedObject) SetDesignOfObjectsAddedAfterSave(group, savedObject->CurrentPlacementIndex, save);
  }
}

}  // namespace

void ApplyCompletedTasksToContentAddedAfterSave(const SaveFile& save) {
  GiveObjectsAddedAfterSaveTheDesignOfTheirGroup(save);
  for (const TaskId taskId : save.CompletedTasks) {
    const auto* task = RenoDatabase::TaskDefinition(taskId);
    const auto* sequence = task ? RenoDatabase::SequenceDefinition(task->SequenceId) : nullptr;
    if (sequence) RepeatScriptForContentMissingInSave(*sequence, save);
  }
}

}  // namespace Vantorel::Museum
