#pragma once

#include "engine/base/Event.h"
#include "engine/scene/Shared.h"
#include "museum/data/content/RenoJsonContainer.h"
#include "museum/data/content/Table.h"
#include "utils/Log.h"

namespace Vantorel::Museum {

// The museum's records by id.
//
//   if (const auto* task = RenoDatabase::TaskDefinition(id, "Opening the task list")) ...
//
//   ObjectDefinition bench = *RenoDatabase::ObjectDefinition(id);
//   bench.CurrentPlacementIndex = 2;
//   RenoDatabase::Store(bench);
//
// What a look-up points to follows later stores, and is gone after a Remove or a Reset: whoever waits keeps a
// copy.
class RenoDatabase {
  using Place = std::source_location;

  template <class R>
  struct Lookup {
    // None when there is no such record, which is logged unless the description is blank.
    const R* operator()(IdOf<R> id, std::string_view errorDescription = {},
                        const Zelbrook::Utils::LogData& debugData = {},
                        Place place = Place::current()) const {
      const R* record = TableOf<R>().Find(id);
      if (!record) ReportMiss(fmt::to_string(id), errorDescription, debugData, place);
      return record;
    }
  };

  // Both give a copy, in the order in which the records were first stored.
  template <class R>
  struct Values {
    std::vector<R> operator()() const {
      std::vector<R> records;
      for (const auto& [id, record] : Rows<R>()) records.push_back(record);
      return records;
    }
  };
  template <class R>
  struct Keys {
    std::vector<IdOf<R>> operator()() const {
      std::vector<IdOf<R>> ids;
      for (const auto& [id, record] : Rows<R>()) ids.push_back(id);
      return ids;
    }
  };

 public:
  using ContainerRef = std::shared_ptr<const RenoJsonContainer>;
  using PlacementOfObject = std::pair<const Museum::ObjectDefinition*, const PlacementDefinition*>;

  static void RegisterData(const ContainerRef& container, bool storeForReset = true);
  // Back to what was registered.
  static void Reset();
  static void Clear();
  // Raised first, so that the world can destroy what shows the objects.
  static Engine::Event<>& Clearing();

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
  // By the id of one of its task groups.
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

  // The same without a copy: for (const auto& [id, task] : RenoDatabase::Rows<TaskDefinition>())
  template <class R>
  static const auto& Rows() {
    return TableOf<R>().Rows();
  }

  static std::vector<Museum::WaypointDefinition> GetWaypointsByParentObjectId(ObjectId parentObject);
  // In the world, while the waypoint's own Position is counted from its parent.
  static Engine::Vec3 GlobalPosition(const Museum::WaypointDefinition& waypoint);
  // The first one that the object belongs to; none while its look is not one that the player can change.
  static const Museum::ObjectGroupDefinition* UpgradeGroupOf(const Museum::ObjectDefinition& object);
  // Good until the next object is stored.
  static std::vector<PlacementOfObject> GetPlacementsUsingModel(ModelId modelId);

  // Adds the record, or replaces the one with its id.
  template <class R>
  static void Store(R record) {
    const auto id = KeyOf(record);
    TableOf<R>().Store(id, std::move(record));
  }
  static void Store(Museum::TaskDefinition task);
  // Tells the scripts' variables and the bridge of her name.
  static void Store(const Museum::CharacterDefinition& character);
  static void Store(Museum::ChatterDefinition chatter);
  static void Store(const RewardTaskGroupDefinition& group);

  template <class R>
  static void Remove(const R& record) {
    TableOf<R>().Remove(KeyOf(record));
  }
  static void Remove(const Museum::TaskDefinition& task);
  static void Remove(const RewardTaskGroupDefinition& group);

  // Tells each task its Parents; none is ever taken away.
  static void RebuildTaskTree();
  // Does so if tasks were stored or removed since.
  static void CheckTaskTreeValidity();

  // Object ids by NamespacedEngineId; the world adds those that it furnishes by code.
  static std::unordered_map<std::string, ObjectId>& EngineObjectsIdMapping();
  // Model ids by object id, kept by the world.
  static std::unordered_map<ObjectId, ModelId>& ObjectLastLoadedModels();

  // For tools: writes "save.json" in the data folder.
  static bool Save();

 private:
  template <class R>
  static Table<R>& TableOf() {
    return Engine::Shared<Table<R>>();
  }

  // Every record begins with its id.
  template <class R>
  static IdOf<R> KeyOf(const R& record) {
    std::optional<IdOf<R>> id;
    record.VisitFields([&]<class Field>(const char*, const Field& field) {
      if constexpr (std::is_same_v<Field, IdOf<R>>) id = id.value_or(field);
    });
    return *id;
  }

  static void ReportMiss(const std::string& id, std::string_view description,
                         const Zelbrook::Utils::LogData& data, Place place);
};

}  // namespace Vantorel::Museum
