#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement is one of the appearances of an object. If its model has the type "keep", the object keeps the
// model that it showed last.
class LastShownModels {
 public:
  static bool KeepsLastShownModel(const PlacementDefinition* placement);
  // Returns the placement's own model. If its type is "keep", returns the model that the object showed
  // before, or null if there is none.
  static const ModelDefinition* FindModelToShow(ObjectId objectId, const PlacementDefinition& placement);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // A save contains the placement, but not the model that a placement of the type "keep" shows.
  // SaveLastShownModel saves the id of this model separately, and RestoreLastShownModelFromSave reads it.
  static void SaveLastShownModel(ObjectId objectId);
  static void RestoreLastShownModelFromSave(ObjectId objectId);
};

}  // namespace Vantorel::Museum
