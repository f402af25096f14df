#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement (look) whose model has the type "keep" shows the model that its object showed before.
class KeptModels {
 public:
  static bool KeepsPreviousModel(const PlacementDefinition* placement);
  // Returns the placement's own model. If its type is "keep", returns the model that the object showed
  // before, or null if there is none.
  static const ModelDefinition* OwnModelOrThatOfPreviousLook(ObjectId objectId,
                                                             const PlacementDefinition& placement);
  static void RememberShownModel(ObjectId objectId, const ModelDefinition& shownModel);

  // A save contains the placement, but not the model that a placement of the type "keep" shows. `Store` saves
  // the id of this model separately, and `Restore` reads it.
  static void Store(ObjectId objectThatKeepsPreviousModel);
  static void Restore(ObjectId objectThatKeepsPreviousModel);
};

}  // namespace Vantorel::Museum
