#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Remembers the model that each object showed last. Some designs (appearances) of an object have the model
// type "keep" instead of a model of their own. An object that changes to such a design keeps its last model.
class LastShownModels {
 public:
  static bool IsLastShownModelKept(const PlacementDefinition* newDesign);
  // Returns the design's own model. If its type is "keep", returns the model that the object showed before,
  // or null if there is none.
  static const ModelDefinition* FindModelToShow(ObjectId objectId, const PlacementDefinition& design);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // If the model of a design has the type "keep", the object continues to show the model of its previous
  // design. The save contains only the new design. So SaveLastShownModel saves the id of the model that the
  // object shows, and RestoreLastShownModelFromSave reads it.
  static void SaveLastShownModel(ObjectId objectId);
  static void RestoreLastShownModelFromSave(ObjectId objectId);
};

}  // namespace Vantorel::Museum
