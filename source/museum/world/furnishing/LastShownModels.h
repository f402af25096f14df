#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement is one of the appearances of an object. If its model has the type "keep", it shows the model
// that the object showed before.
class LastShownModels {
 public:
  static bool ShowsPreviousModel(const PlacementDefinition* placement);
  // Returns the placement's own model. If its type is "keep", returns the model that the object showed
  // before, or null if there is none.
  static const ModelDefinition* FindModelToShow(ObjectId objectId, const PlacementDefinition& placement);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // A save contains the placement, but not the model that a placement of the type "keep" shows.
  // SaveLastShownModel saves the id of this model separately, and RestoreLastShownModel reads it.
  static void SaveLastShownModel(ObjectId objectId);
  static void RestoreLastShownModel(ObjectId objectId);
};

}  // namespace Vantorel::Museum
