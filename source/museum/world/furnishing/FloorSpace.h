#pragma once

#include "engine/space/SpaceNode.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Gives a placement's node the collider that rays hit and, unless it is walkable or tiny, the obstacle that
// characters go round. They replace those that it had; without bounds it has neither.
void TakeFloorSpace(Engine::SpaceNode& node, const PlacementDefinition& placement,
                    const std::optional<Engine::Box>& meshBounds);

}  // namespace Vantorel::Museum
