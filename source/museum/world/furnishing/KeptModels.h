#pragma once

#include "museum/data/content/WorldRecords.h"

// A placement whose model is of the type "keep" shows the model that its object showed before.
namespace Vantorel::Museum::KeptModels {

bool Keeps(const PlacementDefinition* placement);
// Its own or the one that it keeps; none when there is neither.
const ModelDefinition* ModelToShow(ObjectId objectId, const PlacementDefinition& placement);
void NoteShown(ObjectId objectId, const ModelDefinition& model);

// The save names only the placement, so the model that it keeps is stored beside the save.
void Store(ObjectId objectId);
void Restore(ObjectId objectId);

}  // namespace Vantorel::Museum::KeptModels
