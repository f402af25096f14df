/*
 * Fills, searches and clears the shared tables that hold the content's records by id. Registering
 * a container stores its records, links the tasks to their parents and remembers the container,
 * and Reset empties the tables and stores the remembered containers again in the same order.
 * Storing or removing a single task only marks the parent links as outdated. Code that reads
 * Parents after such a change has to call CheckTaskTreeValidity first.
 */
#include "museum/data/content/RenoDatabase.h"

#include "engine/files/Records.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/variables/GlobalVariables.h"
#include "utils/Parsing.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// In this room, the characters' chatter also starts while the room is not unlocked yet.
constexpr char kFirstRoom[] = "main-lobby";

struct DatabaseState {
  std::unordered_map<std::string, ObjectId> engineObjectIds;
  std::unordered_map<ObjectId, ModelId> lastLoadedModels;
  // Clear leaves this list alone, because Reset reads it right after clearing.
  std::vector<RenoDatabase::ContainerRef> contentToRestoreAfterReset;
  bool needsTaskTreeRebuild = false;
  Event<> beforeClear;
};

DatabaseState& State() {
  return Shared<DatabaseState>();
}

// The call to Store picks the overload for the record's type, so tasks, characters, chatter and
// reward task groups get their extra steps here too. Other types use the template.
template <class... R>
void StoreAll(const std::vector<R>&... lists) {
  (std::ranges::for_each(lists, [](const R& record) { RenoDatabase::Store(record); }), ...);
}

template <class... R>
void ClearTables() {
  ((Shared<Table<R>>() = {}), ...);
}

// Objects have no Store overload of their own, so the name mapping is filled here. An object that
// is passed directly to RenoDatabase::Store gets no entry in it.
void RegisterObject(ObjectDefinition object) {
  object.UpdatePlacementIndices();
  if (object.IsEngineObject()) State().engineObjectIds[object.NamespacedEngineId()] = object.ObjectId;
  RenoDatabase::Store(std::move(object));
}

void StoreRecords(const RenoJsonContainer& content) {
  const SequenceDataContainer& story = content.SequenceData;
  StoreAll(content.ActionsMetadata, content.Assets, content.Models, content.Waypoints);
  std::ranges::for_each(content.Objects, RegisterObject);
  StoreAll(content.ObjectGroups, content.Tasks, content.Characters, story.Sequences, story.ActionCalls,
           story.DialogueSlides, story.ChatterDialogue, content.ChatterDefinitions, content.TaskGroups,
           content.AssetGroups, content.RewardGroups, content.RewardTaskGroups, content.ModelsGroups);
}

}  // namespace

// Containers are compared by pointer: registering the same one twice keeps it once, but a copy
// with equal contents counts as new. Reset passes false, so the list doesn't change while Reset
// loops over it.
void RenoDatabase::RegisterData(const ContainerRef& content, bool restoreAfterReset) {
  StoreRecords(*content);
  RebuildTaskTree();

  auto& contentToRestore = State().contentToRestoreAfterReset;
  const bool isNew = std::ranges::count(contentToRestore, content) == 0;
  if (restoreAfterReset && isNew) contentToRestore.push_back(content);
}

void RenoJsonContainer::Register(const RenoDatabase::ContainerRef& container) {
  RenoDatabase::RegisterData(container, true);
}

void RenoDatabase::Reset() {
  Clear();
  for (const ContainerRef& container : State().contentToRestoreAfterReset) RegisterData(container, false);
}

// The event comes first, so that its listeners can still look up the records. Each type that
// StoreRecords stores must also be listed here, otherwise its old records would survive a Reset.
void RenoDatabase::Clear() {
  BeforeClear().Raise();
  ClearTables<Museum::ActionMetadata, Museum::AssetDefinition, Museum::ModelDefinition,
              Museum::WaypointDefinition, Museum::ObjectDefinition, Museum::ObjectGroupDefinition,
              Museum::TaskDefinition, Museum::CharacterDefinition, Museum::SequenceDefinition,
              Museum::ActionCallDefinition, Museum::DialogueSlideDefinition,
              Museum::ChatterDialogueDefinition, Museum::ChatterDefinition, TaskGroupDefinition,
              AssetGroupDefinition, RewardGroupDefinition, RewardTaskGroupDefinition, ModelGroupDefinition>();
  EngineObjectsIdMapping().clear();
  ObjectLastLoadedModels().clear();
}

Event<>& RenoDatabase::BeforeClear() {
  return State().beforeClear;
}

// `caller` is the place of the lookup, which the default argument in Lookup captures, so the log
// points there and not to this function.
void RecordFunctions::ReportMissingRecord(const std::string& id, std::string_view description,
                                          const Zelbrook::Utils::LogData& data, std::source_location caller) {
  if (Zelbrook::Utils::Parsing::IsBlank(description)) return;
  LOG(Error, fmt::format("{}: there is no record {} ", description, id), data, caller);
}

// The table has one row for each task group id, so a group with the TaskGroups 4 and 7 appears
// twice in the rows. The set lets only its first row through.
std::vector<RewardTaskGroupDefinition> RenoDatabase::AllRewardTaskGroups() {
  std::vector<RewardTaskGroupDefinition> groups;
  std::set<int> listed;
  for (const auto& [taskGroupId, group] : Rows<RewardTaskGroupDefinition>()) {
    if (listed.insert(group.RewardTaskGroupId).second) groups.push_back(group);
  }
  return groups;
}

std::vector<WaypointDefinition> RenoDatabase::GetWaypointsByParentObjectId(ObjectId parentObject) {
  std::vector<Museum::WaypointDefinition> found;
  for (const auto& [id, waypoint] : Rows<Museum::WaypointDefinition>()) {
    if (waypoint.ParentObjectId == parentObject) found.push_back(waypoint);
  }
  return found;
}

// Without a parent, or if the parent isn't found, the waypoint's own position is the result.
// Otherwise the two positions are added: (1, 0, 2) under a parent at (10, 0, 5) gives (11, 0, 7).
Vec3 RenoDatabase::GlobalPosition(const Museum::WaypointDefinition& waypoint) {
  const auto* parent = waypoint.ParentObjectId != 0 ? ObjectDefinition(waypoint.ParentObjectId) : nullptr;
  return waypoint.Position + (parent ? parent->Position : Xyz());
}

const ObjectGroupDefinition* RenoDatabase::FindUpgradeGroupOf(const Museum::ObjectDefinition& object) {
  // The design that is shown now decides: without a valid placement, or with one that isn't
  // selectable, the groups are not searched at all.
  const PlacementDefinition* shown = object.TryGetPlacementByIndex(object.CurrentPlacementIndex);
  if (!shown || !shown->Selectable) return nullptr;
  for (const auto& [id, group] : Rows<Museum::ObjectGroupDefinition>()) {
    if (group.IsUpgradeGroup && std::ranges::count(group.ObjectIds, object.ObjectId) > 0) return &group;
  }
  return nullptr;
}

std::vector<RenoDatabase::DesignOfObject> RenoDatabase::GetPlacementsUsingModel(ModelId modelId) {
  std::vector<DesignOfObject> found;
  for (const auto& [id, object] : Rows<Museum::ObjectDefinition>()) {
    for (const PlacementDefinition& design : object.Placements) {
      // An object appears several times in the result if several of its designs use the model.
      if (design.ModelId == modelId) found.emplace_back(&object, &design);
    }
  }
  return found;
}

void RenoDatabase::Store(Museum::TaskDefinition task) {
  // The empty template brackets select the general Store. A plain call would choose this overload
  // again and never end.
  Store<>(std::move(task));
  State().needsTaskTreeRebuild = true;
}

void RenoDatabase::Store(const Museum::CharacterDefinition& character) {
  Store<>(character);
  // For the EngineId "guide", the variables are "character.guide.name" and "character.guide.bio".
  // Storing the character again overwrites them.
  GlobalVariables::SetVariable("character." + character.EngineId + ".name", character.Name);
  GlobalVariables::SetVariable("character." + character.EngineId + ".bio", character.Bio);
  RenovationGame::RenovationGameApi::Metagame().ExposeCharacterInfo(
      {character.EngineId, character.Name, character.Bio});
}

void RenoDatabase::Store(Museum::ChatterDefinition chatter) {
  if (chatter.RoomId == kFirstRoom) chatter.IgnoreRoomUnlockState = true;
  Store<>(std::move(chatter));
}

// Stores a copy under the id of each task group, not under the group's own id, because
// RewardTaskGroup looks it up that way. If two groups contain the same task group, the one stored
// last is found. A group without task groups is not stored.
void RenoDatabase::Store(const RewardTaskGroupDefinition& group) {
  for (const int id : group.TaskGroups) Shared<Table<RewardTaskGroupDefinition>>().Store(id, group);
}

void RenoDatabase::Remove(const Museum::TaskDefinition& task) {
  Remove<>(task);
  State().needsTaskTreeRebuild = true;
}

// Copies the list of ids first, because `group` may refer to one of the removed records.
void RenoDatabase::Remove(const RewardTaskGroupDefinition& group) {
  for (const int id : std::vector(group.TaskGroups)) Shared<Table<RewardTaskGroupDefinition>>().Remove(id);
}

// If task 5 has the children 8 and 9, this adds 5 to the Parents of both. Children that are not in
// the table are skipped. The check for an existing entry makes it harmless to run this repeatedly,
// as happens after each registered container.
void RenoDatabase::RebuildTaskTree() {
  for (const auto& [id, task] : Rows<Museum::TaskDefinition>()) {
    for (const TaskId childId : task.ChildTaskIds) {
      auto* child = Shared<Table<Museum::TaskDefinition>>().Find(childId);
      if (child && std::ranges::count(child->Parents, id) == 0) child->Parents.push_back(id);
    }
  }
  State().needsTaskTreeRebuild = false;
}

void RenoDatabase::CheckTaskTreeValidity() {
  if (State().needsTaskTreeRebuild) RebuildTaskTree();
}

std::unordered_map<std::string, ObjectId>& RenoDatabase::EngineObjectsIdMapping() {
  return State().engineObjectIds;
}

std::unordered_map<ObjectId, ModelId>& RenoDatabase::ObjectLastLoadedModels() {
  return State().lastLoadedModels;
}

bool RenoDatabase::Save() {
  // Takes the records as they are now, including changes made since they were registered. The
  // named fields must keep the order of their declaration in RenoJsonContainer, and the four lists
  // of SequenceData are matched by position alone. Lists that are not named here stay empty in the
  // exported file.
  const RenoJsonContainer renovationContent{
      .ActionsMetadata = AllActionMetadatas(),
      .Assets = AllAssetDefinitions(),
      .Models = AllModelDefinitions(),
      .Waypoints = AllWaypointDefinitions(),
      .Objects = AllObjectDefinitions(),
      .ObjectGroups = AllObjectGroupDefinitions(),
      .Tasks = AllTaskDefinitions(),
      .Characters = AllCharacterDefinitions(),
      .SequenceData = {AllSequenceDefinitions(), AllActionCallDefinitions(), AllDialogueSlideDefinitions(),
                       AllChatterDialogueDefinitions()},
      .ChatterDefinitions = AllChatterDefinitions(),
      .TaskGroups = AllTaskGroups(),
      .AssetGroups = AllAssetGroups()};
  const std::filesystem::path contentExportFile = DataFolder() / "save.json";
  return SaveRecord(contentExportFile, renovationContent);
}

}  // namespace Vantorel::Museum
