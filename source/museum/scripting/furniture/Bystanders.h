#pragma once

#include "engine/routines/Routine.h"
#include "museum/data/content/WorldRecords.h"

// The reactions of idle characters when the story lets the player choose the design of furniture.
namespace Vantorel::Museum::Bystanders {

// The characters look at the nearest of the objects, and those who can reach it without hiding each other
// work on it. The routine ends when they have worked for a moment, so that the furniture can change to its
// new design. If the objects are floors, the characters begin to lay the new floor, but the routine doesn't
// wait for them. If the objects are walls, nothing happens.
Engine::Routine LetIdleCharactersWorkOn(std::vector<ObjectDefinition> objectsToChange, int newDesignIndex);
void CheerForNewFurniture();

}  // namespace Vantorel::Museum::Bystanders
