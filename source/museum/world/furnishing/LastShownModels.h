#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// If the model of a design has the type "keep", an object with this design keeps the model that it showed
// last.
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
