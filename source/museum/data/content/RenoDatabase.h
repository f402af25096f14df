#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoJsonContainer.h"
#include "museum/data/content/Table.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

// The functions that RenoDatabase has for each type of record.
namespace RecordFunctions {

void ReportMissingRecord(const std::string& id, std::string_view description,
                         const Zelbrook::Utils::LogData& data, std::source_location caller);

template <class R>
struct Lookup {
  // Returns null if there is no such record. This is logged, unless the description is blank.
  const R* operator()(IdOf<R> id, std::string_view errorDescription = {},
                      const Zelbrook::Utils::LogData& debugData = {},
                      std::source_location caller = std::source_location::current()) const {
    const R* record = Engine::Shared<Table<R>>().Find(id);
    if (!record) ReportMissingRecord(fmt::to_string(id), errorDescription, debugData, caller);
    return record;
  }
};

// Values and Keys return copies, in the order in which the records were first stored.
template <class R>
struct Values {
  std::vector<R> operator()() const {
    std::vector<R> records;
    for (const auto& [id, record] : Engine::Shared<Table<R>>().Rows()) records.push_back(record);
    return records;
  }
};
template <class R>
struct Keys {
  std::vector<IdOf<R>> operator()() const {
    std::vector<IdOf<R>> ids;
    for (const auto& [id, record] : Engine::Shared<Table<R>>().Rows()) ids.push_back(id);
    return ids;
  }
};

}  // namespace RecordFunctions

// The records of the museum's content and story, such as tasks, furniture and scripts, by their ids:
//
//   if (const auto* task = RenoDatabase::TaskDefinition(id, "Opening the task list")) ...
//
//   ObjectDefinition bench = *RenoDatabase::ObjectDefinition(id);
//   bench.CurrentPlacementIndex = 2;
//   RenoDatabase::Store(bench);
//
// A lookup returns a pointer to the stored record. If the record is stored again, the pointer stays valid and
// shows the new values. After Remove or Reset it is invalid, so a coroutine that waits should keep a copy of
// the record.
class RenoDatabase {
  template <class R>
  using Lookup = RecordFunctions::Lookup<R>;
  template <class R>
  using Values = RecordFunctions::Values<R>;
  template <class R>
  using Keys = RecordFunctions::Keys<R>;

 public:
  using ContainerRef = std::shared_ptr<const RenoJsonContainer>;
  using DesignOfObject = std::pair<const Museum::ObjectDefinition*, const PlacementDefinition*>;

  static void RegisterData(const ContainerRef& content, bool restoreAfterReset = true);
  // Removes all records, and then adds the original content again: everything that was registered with
  // `restoreAfterReset`.
  static void Reset();
  static void Clear();
  // Raised before all records are removed, so that the world can destroy the visible objects.
  static Engine::Event<>& BeforeClear();

  static constexpr Lookup<Museum::ActionMetadata> ActionMetadata{};
  static constexpr Lookup<Museum::AssetDefinition> AssetDefinition{};
  static constexpr Lookup<Museum::ModelDefinition> ModelDefinition{};
  static constexpr Lookup<Museum::WaypointDefinition> WaypointDefinition{};
  static constexpr Lookup<Museum::ObjectDefinition> ObjectDefinition{};
  static constexpr Lookup<Museum::ObjectGroupDefinition> ObjectGroupDefinition{};
  static constexpr Lookup<Museum::TaskDefinition> TaskDefinition{};
  static constexpr Lookup<Museum::CharacterDefinition> CharacterDefinition{};
  static constexpr Lookup<Museum::SequenceDefinition> SequenceDefinition{};
  static constexpr Lookup<Museum::ActionCallDefinition> ActionCallDefinition{};
  static constexpr Lookup<Museum::DialogueSlideDefinition> DialogueSlideDefinition{};
  static constexpr Lookup<Museum::ChatterDialogueDefinition> ChatterDialogueDefinition{};
  static constexpr Lookup<Museum::ChatterDefinition> ChatterDefinition{};
  static constexpr Lookup<TaskGroupDefinition> TaskGroup{};
  static constexpr Lookup<AssetGroupDefinition> AssetGroup{};
  static constexpr Lookup<RewardGroupDefinition> RewardGroup{};
  static constexpr Lookup<ModelGroupDefinition> ModelGroup{};
  // A reward task group contains several task groups. RewardTaskGroup(id) finds it by the id of any task
  // group that it contains.
  static constexpr Lookup<RewardTaskGroupDefinition> RewardTaskGroup{};

  static constexpr Values<Museum::ActionMetadata> AllActionMetadatas{};
  static constexpr Values<Museum::AssetDefinition> AllAssetDefinitions{};
  static constexpr Values<Museum::ModelDefinition> AllModelDefinitions{};
  static constexpr Values<Museum::WaypointDefinition> AllWaypointDefinitions{};
  static constexpr Values<Museum::ObjectDefinition> AllObjectDefinitions{};
  static constexpr Values<Museum::ObjectGroupDefinition> AllObjectGroupDefinitions{};
  static constexpr Values<Museum::TaskDefinition> AllTaskDefinitions{};
  static constexpr Values<Museum::CharacterDefinition> AllCharacterDefinitions{};
  static constexpr Values<Museum::SequenceDefinition> AllSequenceDefinitions{};
  static constexpr Values<Museum::ActionCallDefinition> AllActionCallDefinitions{};
  static constexpr Values<Museum::DialogueSlideDefinition> AllDialogueSlideDefinitions{};
  static constexpr Values<Museum::ChatterDialogueDefinition> AllChatterDialogueDefinitions{};
  static constexpr Values<Museum::ChatterDefinition> AllChatterDefinitions{};
  static constexpr Values<TaskGroupDefinition> AllTaskGroups{};
  static constexpr Values<AssetGroupDefinition> AllAssetGroups{};
  static std::vector<RewardTaskGroupDefinition> AllRewardTaskGroups();

  static constexpr Keys<Museum::ActionMetadata> AllActionMetadataKeys{};
  static constexpr Keys<Museum::AssetDefinition> AllAssetDefinitionKeys{};
  static constexpr Keys<Museum::ModelDefinition> AllModelDefinitionKeys{};
  static constexpr Keys<Museum::WaypointDefinition> AllWaypointDefinitionKeys{};
  static constexpr Keys<Museum::ObjectDefinition> AllObjectDefinitionKeys{};
  static constexpr Keys<Museum::ObjectGroupDefinition> AllObjectGroupDefinitionKeys{};
  static constexpr Keys<Museum::TaskDefinition> AllTaskDefinitionKeys{};
  static constexpr Keys<Museum::CharacterDefinition> AllCharacterDefinitionKeys{};
  static constexpr Keys<Museum::SequenceDefinition> AllSequenceDefinitionKeys{};
  static constexpr Keys<Museum::ActionCallDefinition> AllActionCallDefinitionKeys{};
  static constexpr Keys<Museum::DialogueSlideDefinition> AllDialogueSlideDefinitionKeys{};
  static constexpr Keys<Museum::ChatterDialogueDefinition> AllChatterDialogueDefinitionKeys{};
  static constexpr Keys<Museum::ChatterDefinition> AllChatterDefinitionKeys{};
  static constexpr Keys<TaskGroupDefinition> AllTaskGroupKeys{};
  static constexpr Keys<AssetGroupDefinition> AllAssetGroupKeys{};

  // Returns all records without copying them:
  //
  //   for (const auto& [id, task] : RenoDatabase::Rows<TaskDefinition>()) ...
  template <class R>
  static const auto& Rows() {
    return Engine::Shared<Table<R>>().Rows();
  }

  static std::vector<Museum::WaypointDefinition> GetWaypointsByParentObjectId(ObjectId parentObject);
  // Returns the waypoint's position in the world. WaypointDefinition::Position is relative to the parent
  // object.
  static Engine::Vec3 GlobalPosition(const Museum::WaypointDefinition& waypoint);
  // Returns the first upgrade group that contains the object. An upgrade group consists of objects that
  // change their designs together. Returns null if the object belongs to no upgrade group, or if the player
  // can't change its present design.
  static const Museum::ObjectGroupDefinition* FindUpgradeGroupOf(const Museum::ObjectDefinition& object);
  // Returns all designs that show the model, each with its object. The result consists of pointers, which are
  // valid until an object is stored.
  static std::vector<DesignOfObject> GetPlacementsUsingModel(ModelId modelId);

  // Adds the record, or replaces the record that has the same id.
  template <class R>
  static void Store(R record) {
    const auto id = IdFieldOf(record);
    Engine::Shared<Table<R>>().Store(id, std::move(record));
  }
  static void Store(Museum::TaskDefinition task);
  // Also updates the script variables with the character's name, and passes the name to the hidden-object
  // game.
  static void Store(const Museum::CharacterDefinition& character);
  static void Store(Museum::ChatterDefinition chatter);
  static void Store(const RewardTaskGroupDefinition& groupRecord);

  template <class R>
  static void Remove(const R& record) {
    Engine::Shared<Table<R>>().Remove(IdFieldOf(record));
  }
  static void Remove(const Museum::TaskDefinition& task);
  static void Remove(const RewardTaskGroupDefinition& group);

  // Adds the missing Parents of all tasks, according to the ChildTaskIds. Old Parents are not removed.
  static void RebuildTaskTree();
  // Calls RebuildTaskTree if a task was stored or removed since the last call.
  static void CheckTaskTreeValidity();

  // The ids of walls and floors by their names, such as "main-lobby::wall-group-0". MuseumFurnisher adds the
  // walls and floors that the content doesn't list.
  static std::unordered_map<std::string, ObjectId>& EngineObjectsIdMapping();
  // Model ids by object id. LastShownModels in museum/world reads and updates them.
  static std::unordered_map<ObjectId, ModelId>& ObjectLastLoadedModels();

  // For developer tools: exports most of this database to "save.json" in the data folder. This file is not
  // the player's save.
  static bool Save();

 private:
  // Returns the record's id, which is the first field that has the type of an id.
  template <class R>
  static IdOf<R> IdFieldOf(const R& record) {
    std::optional<IdOf<R>> id;
    record.VisitFields([&]<class Field>(const char*, const Field& field) {
      if constexpr (std::is_same_v<Field, IdOf<R>>) id = id.value_or(field);
    });
    return *id;
  }
};

}  // namespace Vantorel::Museum
