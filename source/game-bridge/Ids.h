#pragma once

#include "engine/base/Id.h"

// By these ids the museum's records are known to content, saves and the bridge.
namespace Vantorel::Museum {

using AssetId = Engine::Id<struct AssetDefinition>;
using CharacterId = Engine::Id<struct CharacterDefinition>;
using ModelId = Engine::Id<struct ModelDefinition>;
using ObjectId = Engine::Id<struct ObjectDefinition>;
using PlacementId = Engine::Id<struct PlacementDefinition>;
using TaskId = Engine::Id<struct TaskDefinition>;

}  // namespace Vantorel::Museum
