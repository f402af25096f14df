#pragma once

#include "engine/space/SpaceNode.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Gives the node of a piece of furniture with this design a collider for ray casts. Adds an obstacle that
// characters avoid, unless the furniture is tiny or can be walked on. An old collider and obstacle are
// removed first. Without bounds, nothing is added.
void SetUpCollision(Engine::SpaceNode& node, const PlacementDefinition& design,
                    const std::optional<Engine::Box>& meshBounds);

}  // namespace Vantorel::Museum
