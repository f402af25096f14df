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
bool IsNewGroup(const SaveFile& save, ObjectGroupId groupId) {
  const auto* group = RenoDatabase::ObjectGroupDefinition(groupId);
  return group &&
         std::ranges::none_of(group->ObjectIds, [&](ObjectId id) { return IsObjectInSave(save, id); });
}

// Returns whether the script method changes an object, a group or a room that the save doesn't contain.
bool ChangesNewContent(const ActionMetadata& method, const ArgumentValue& idOfChangedContent,
                       const SaveFile& save) {
  const std::string& changedType = method.EngineScope;
  if (method.EngineId == "UnlockRoom") return !IsRoomInSave(save, idOfChangedContent.StringValue);
  if (changedType == "Object") return !IsObjectInSave(save, ObjectId(idOfChangedContent.IntValue()));
  return changedType == "ObjectGroup" && IsNewGroup(save, ObjectGroupId(idOfChangedContent.IntValue()));
}

// Returns whether the method gives an object the current design of another object. If such a method is
// repeated later, the result can be different, because the player may have changed the other object.
bool CopiesCurrentDesign(const ActionMetadata& method) {
  return method.EngineId == "TransferPlacementIndex";
}

// Returns whether a call in the script of a completed task must be repeated for content that was added after
// the save was made. The first argument of the call identifies the content that it changes.
bool MustRepeatForNewContent(const SequenceItemId& scriptItem, const SaveFile& save) {
  if (scriptItem.Type != SequenceItemId::kActionCall) return false;
  const auto* call = RenoDatabase::ActionCallDefinition(scriptItem.Id);
  const auto* method = call ? RenoDatabase::ActionMetadata(call->ActionId) : nullptr;
  if (!method || call->Arguments.empty() || CopiesCurrentDesign(*method)) return false;
  return ChangesNewContent(*method, call->Arguments.front(), save);
}

void RepeatScriptForNewContent(const SequenceDefinition& completedScript, const SaveFile& save) {
  // Copies, because the script calls can change the database.
  const SequenceId scriptId = completedScript.SequenceItemId;
  const std::vector<SequenceItemId> items = completedScript.ChildSequenceItemIds;
  for (int i = 0; i < std::ssize(items); ++i) {
    if (MustRepeatForNewContent(items[i], save))
      Story().ExecuteSequenceImmediate(scriptId, /*startIndex=*/i, /*endIndex=*/i + 1);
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

void UpdateContentAddedAfterSave(const SaveFile& save) {
  GiveObjectsAddedAfterSaveTheDesignOfTheirGroup(save);
  for (const TaskId taskId : save.CompletedTasks) {
    const auto* task = RenoDatabase::TaskDefinition(taskId);
    const auto* sequence = task ? RenoDatabase::SequenceDefinition(task->SequenceId) : nullptr;
    if (sequence) RepeatScriptForNewContent(*sequence, save);
  }
}

}  // namespace Vantorel::Museum
