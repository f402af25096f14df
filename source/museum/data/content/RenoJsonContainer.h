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

// All records of the museum's content, as they are stored in one JSON file.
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
  // The game reads these two lists from here. It copies all other records to the RenoDatabase, where it finds
  // them by their ids.
  std::vector<ReturnRewardDefinition> DailyRewards, ReturnRewards;
  std::vector<CharacterDefinition> Characters;
  SequenceDataContainer SequenceData;
  std::vector<ChatterDefinition> ChatterDefinitions;
  std::vector<TaskGroupDefinition> TaskGroups;
  std::vector<RewardTaskGroupDefinition> RewardTaskGroups;
  std::vector<AssetGroupDefinition> AssetGroups;
  FIELDS(ActionsMetadata, Assets, Models, ModelsGroups, Waypoints, Objects, ObjectGroups, Tasks, RewardGroups,
         DailyRewards, ReturnRewards, Characters, SequenceData, ChatterDefinitions, TaskGroups,
         RewardTaskGroups, AssetGroups)

  // Reads the records from a JSON text. Logs each value that can't be read, and still reads the others. Also
  // logs the result of FindReferencesToMissingRecords. `source` names the text in the log.
  static RenoJsonContainer FromText(const std::string& json, const std::string& source);

  // Copies the records to the RenoDatabase, where the game finds them by their ids. The RenoDatabase also
  // keeps `museumContent`, so that it can restore the original records after a reset.
  static void Register(const std::shared_ptr<const RenoJsonContainer>& museumContent);

  // Returns one line for each id that refers to a missing record, for example if a task names a script that
  // doesn't exist. Some ids are not checked, such as those of characters and waypoints. The ids 0 and -1 mean
  // "none" and are not mistakes.
  std::vector<std::string> FindReferencesToMissingRecords() const;
};

}  // namespace Vantorel::Museum
