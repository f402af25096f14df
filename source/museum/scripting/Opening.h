#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

// Scenes begin with a cut, while the task list still lies over the museum: the camera is at once where it is
// first sent, in the light that is set before, and whoever is called before the first words has only a few
// steps left to walk.
void SetTheStage(std::span<const SequenceItemId> items, ScopeList scopes);

}  // namespace Vantorel::Museum
