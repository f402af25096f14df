#pragma once

#include "museum/data/content/WorldRecords.h"

// A placement (look) whose model has the type "keep" shows the model that its object showed before.
namespace Vantorel::Museum::KeptModels {

bool KeepsModelOfPreviousLook(const PlacementDefinition* placement);
// Returns the placement's own model or the one that it keeps, or null if there is neither.
const ModelDefinition* ModelToShow(ObjectId objectId, const PlacementDefinition& placement);
void RememberModel(ObjectId objectId, const ModelDefinition& model);

// The save contains only the placement and not the model that it keeps. So the id of this model is saved
// separately.
void Store(ObjectId objectId);
void Restore(ObjectId objectId);

}  // namespace Vantorel::Museum::KeptModels
