#pragma once

#include "museum/data/content/WorldRecords.h"

// Whoever is there while the story has a look chosen.
namespace Vantorel::Museum::Bystanders {

// They turn to the nearest of the objects, and who stands at it has a hand in its change to that look. Gives
// the seconds until it may begin.
double TakePart(const std::vector<ObjectDefinition>& objects, int look);
void Rejoice();

}  // namespace Vantorel::Museum::Bystanders
