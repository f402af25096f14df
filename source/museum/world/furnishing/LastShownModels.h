#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement (look) whose model has the type "keep" shows the model that its object showed before.
class LastShownModels {
 public:
  static bool KeepsPreviousModel(const PlacementDefinition* placement);
  // Returns the placement's own model. If its type is "keep", returns the model that the object showed
  // before, or null if there is none.
  static const ModelDefinition* FindOwnOrPreviousModel(ObjectId objectId,
                                                       const PlacementDefinition& placement);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // A save contains the placement, but not the model that a placement of the type "keep" shows. `SaveModelId`
  // saves the id of this model separately, and `RestoreModelId` reads it.
  static void SaveModelId(ObjectId objectThatKeepsPreviousModel);
  static void RestoreModelId(ObjectId objectThatKeepsPreviousModel);
};

}  // namespace Vantorel::Museum
