#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// Whoever is there while the story has a look chosen.
namespace Vantorel::Museum::Bystanders {

// They turn to the nearest of the objects, and who stands at it has a hand in its change to that look. Ends
// when she has worked for a moment, and it may change.
Engine::Routine TakePart(std::vector<ObjectDefinition> objects, int look);
void Rejoice();

}  // namespace Vantorel::Museum::Bystanders
