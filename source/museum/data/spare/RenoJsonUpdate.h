#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/data/content/Table.h"

namespace Vantorel::Museum {

// The changes to one type of record.
template <class R>
struct GenericUpdate {
  std::vector<R> Update;        // records to add, or to replace if the id already exists
  std::vector<IdOf<R>> Delete;  // ids to remove after the updates
  FIELDS(Update, Delete)
};

struct RenoJsonUpdateData {
  GenericUpdate<ObjectDefinition> Objects;
  GenericUpdate<PlacementDefinition> ObjectPlacements;
  GenericUpdate<ActionMetadata> Actions;
  GenericUpdate<AssetDefinition> Assets;
  GenericUpdate<ModelDefinition> Models;
  GenericUpdate<WaypointDefinition> Waypoints;
  GenericUpdate<ObjectGroupDefinition> ObjectGroups;
  GenericUpdate<TaskDefinition> Tasks;
  GenericUpdate<CharacterDefinition> Characters;
  GenericUpdate<SequenceDefinition> Sequences;
  GenericUpdate<ActionCallDefinition> ActionCalls;
  GenericUpdate<DialogueSlideDefinition> DialogueSlides;
  GenericUpdate<ChatterDialogueDefinition> ChatterDialogues;
  GenericUpdate<ChatterDefinition> ChatterDefinitions;
  GenericUpdate<TaskGroupDefinition> TaskGroups;
  FIELDS(Objects, ObjectPlacements, Actions, Assets, Models, Waypoints, ObjectGroups, Tasks, Characters,
         Sequences, ActionCalls, DialogueSlides, ChatterDialogues, ChatterDefinitions, TaskGroups)
};

// A change of the content, with which a tool can update single records instead of sending all content again.
struct RenoJsonUpdate {
  int Track = 0, Sequence = 0;
  std::string Released;
  RenoJsonUpdateData Data;
  FIELDS(Track, Sequence, Released, Data)

  // Applies the changes to the RenoDatabase, in the order of the fields of RenoJsonUpdateData.
  void Apply() const;
  void ApplyPlacementUpdates(const std::vector<PlacementDefinition>& updates) const;
  // Removes each design from the first object that contains it.
  static void ApplyPlacementDeletions(const std::vector<PlacementId>& deletions);
};

struct UpdateContainer {
  std::vector<RenoJsonUpdate> Updates;
  FIELDS(Updates)
};

}  // namespace Vantorel::Museum
