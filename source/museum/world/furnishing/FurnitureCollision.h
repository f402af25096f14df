#pragma once

#include "engine/space/SpaceNode.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Adds a collider for ray casts to the node of a piece of furniture. Also adds an obstacle that characters
// avoid, unless the furniture is very thin or can be walked on. An old collider and obstacle are removed
// first. If `meshBounds` is nullopt, nothing is added.
void SetUpCollision(Engine::SpaceNode& node, const PlacementDefinition& design,
                    const std::optional<Engine::Box>& meshBounds);

}  // namespace Vantorel::Museum
