#pragma once

#include "engine/base/Id.h"

// The ids of the museum's records, such as tasks and characters. Content and saves
// contain them, and the museum and the hidden-object levels use them to talk about the same records.
namespace Vantorel::Museum {

using AssetId = Engine::Id<struct AssetDefinition>;
using CharacterId = Engine::Id<struct CharacterDefinition>;
using ChatterId = Engine::Id<struct ChatterDefinition>;
using ModelId = Engine::Id<struct ModelDefinition>;
using ObjectGroupId = Engine::Id<struct ObjectGroupDefinition>;
using ObjectId = Engine::Id<struct ObjectDefinition>;
using PlacementId = Engine::Id<struct PlacementDefinition>;
using SequenceId = Engine::Id<struct SequenceDefinition>;
using TaskId = Engine::Id<struct TaskDefinition>;
using WaypointId = Engine::Id<struct WaypointDefinition>;

}  // namespace Vantorel::Museum
