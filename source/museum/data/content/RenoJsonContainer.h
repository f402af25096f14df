#pragma once

#include "museum/data/content/AssetRecords.h"
#include "museum/data/content/SequenceRecords.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

struct SequenceDataContainer {
  std::vector<SequenceDefinition> Sequences;
  std::vector<ActionCallDefinition> ActionCalls;
  std::vector<DialogueSlideDefinition> DialogueSlides;
  std::vector<ChatterDialogueDefinition> ChatterDialogue;
  FIELDS(Sequences, ActionCalls, DialogueSlides, ChatterDialogue)
};

// All of the museum's records as one document.
struct RenoJsonContainer {
  std::vector<ActionMetadata> ActionsMetadata;
  std::vector<AssetDefinition> Assets;
  std::vector<ModelDefinition> Models;
  std::vector<ModelGroupDefinition> ModelsGroups;
  std::vector<WaypointDefinition> Waypoints;
  std::vector<ObjectDefinition> Objects;
  std::vector<ObjectGroupDefinition> ObjectGroups;
  std::vector<TaskDefinition> Tasks;
  std::vector<RewardGroupDefinition> RewardGroups;
  std::vector<ReturnRewardDefinition> DailyRewards, ReturnRewards;  // these two stay out of the database
  std::vector<CharacterDefinition> Characters;
  SequenceDataContainer SequenceData;
  std::vector<ChatterDefinition> ChatterDefinitions;
  std::vector<TaskGroupDefinition> TaskGroups;
  std::vector<RewardTaskGroupDefinition> RewardTaskGroups;
  std::vector<AssetGroupDefinition> AssetGroups;
  FIELDS(ActionsMetadata, Assets, Models, ModelsGroups, Waypoints, Objects, ObjectGroups, Tasks, RewardGroups,
         DailyRewards, ReturnRewards, Characters, SequenceData, ChatterDefinitions, TaskGroups,
         RewardTaskGroups, AssetGroups)

  // Reports each value that can't be read and each id that names nothing, with its record and field, and
  // keeps the rest.
  static RenoJsonContainer FromText(const std::string& json, const std::string& source);

  // Hands it to the RenoDatabase, which keeps it for its resets.
  static void Register(const std::shared_ptr<const RenoJsonContainer>& container);

  // One line for each id that names nothing. 0 and -1 stand for none and are no mistake.
  std::vector<std::string> FindMistakes() const;
};

}  // namespace Vantorel::Museum
