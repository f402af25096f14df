#pragma once

#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// A placement (look) whose model has the type "keep" shows the model that its object showed before.
class KeptModels {
 public:
  static bool KeepsModelOfPreviousLook(const PlacementDefinition* placement);
  // Returns the placement's own model or the one that it keeps, or null if there is neither.
  static const ModelDefinition* OwnOrKeptModel(ObjectId objectId, const PlacementDefinition& placement);
  static void RememberModel(ObjectId objectId, const ModelDefinition& shownModel);

  // The save contains only the placement and not the model that it keeps. So the id of this model is saved
  // separately.
  static void Store(ObjectId objectWithKeptModel);
  static void Restore(ObjectId objectWithKeptModel);
};

}  // namespace Vantorel::Museum
