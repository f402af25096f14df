#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement (look) whose model has the type "keep" shows the model that its object showed before.
class LastShownModels {
 public:
  static bool KeepsPreviousModel(const PlacementDefinition* placement);
  // Returns the placement's own model. If its type is "keep", returns the model that the object showed
  // before, or null if there is none.
  static const ModelDefinition* FindOwnOrLastShownModel(ObjectId objectId,
                                                        const PlacementDefinition& placement);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // A save contains the placement, but not the model that a placement of the type "keep" shows.
  // SaveLastShownModel saves the id of this model separately, and RestoreLastShownModel reads it.
  static void SaveLastShownModel(ObjectId objectThatKeepsPreviousModel);
  static void RestoreLastShownModel(ObjectId objectThatKeepsPreviousModel);
};

}  // namespace Vantorel::Museum
