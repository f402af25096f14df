#pragma once

#include "museum/scripting/methods/ScriptableMethodScope.h"

namespace Vantorel::Museum {

// Prepares the museum for the beginning of a script. The camera jumps to the first place that the script
// shows. If the script changes the light in rooms before it moves the camera, the rooms get this light at
// once. Characters who walk in before the first spoken line start only a few steps from their destinations.
// If the player has started a task, the open task list still hides most of these changes.
void PrepareMuseumForScript(std::span<const SequenceItemId> scriptItems, ScriptMethodGroups methodGroups);

}  // namespace Vantorel::Museum
