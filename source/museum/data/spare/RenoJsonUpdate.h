#pragma once

#include "museum/data/content/RenoJsonContainer.h"
#include "museum/data/content/Table.h"

namespace Vantorel::Museum {

// The changes to one kind of record.
template <class R>
struct GenericUpdate {
  std::vector<R> Update;        // added, or put in the place of the one with that id
  std::vector<IdOf<R>> Delete;  // afterwards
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

// A change of the content that a tool sends, instead of all of it.
struct RenoJsonUpdate {
  int Track = 0, Sequence = 0;
  std::string Released;
  RenoJsonUpdateData Data;
  FIELDS(Track, Sequence, Released, Data)

  // To the RenoDatabase, kind by kind in the order above.
  void Apply() const;
  void ApplyPlacementUpdates(const std::vector<PlacementDefinition>& updates) const;
  // Each from the first object that has it.
  static void ApplyPlacementDeletions(const std::vector<PlacementId>& deletions);
};

struct UpdateContainer {
  std::vector<RenoJsonUpdate> Updates;
  FIELDS(Updates)
};

}  // namespace Vantorel::Museum
