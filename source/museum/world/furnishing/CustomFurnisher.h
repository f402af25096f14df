#pragma once

#include "engine/render/MeshMaterial.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Describes an object that is furnished by code: an engine object.
struct CustomFurnisherDefinition {
  std::string RoomId, EngineId, Name, Type, Description;
  FIELDS(RoomId, EngineId, Name, Type, Description)

  std::string NamespacedEngineId() const { return RoomId + "::" + EngineId; }
};

// Shows the placements of engine objects, as a room does with its wallpaper.
class CustomFurnisher : public Engine::SpaceComponent {
 public:
  virtual bool CanFurnish(const ObjectDefinition& definition) const = 0;
  // The index -1 leaves it bare.
  virtual void Furnish(const ObjectDefinition& definition, int placementIndex, bool skipTransition) = 0;
  // Begins at once; the routine only waits for it, and not for long.
  virtual Engine::Routine PreloadFurnishing(const ObjectDefinition& definition, int placementIndex) = 0;
  virtual std::vector<CustomFurnisherDefinition> GetCustomFurnisherDefinitions() const = 0;
  // For tools: to give all its materials another shader, or a value.
  virtual void ForEachMaterial(const std::function<void(Engine::MeshMaterial&)>& change) = 0;
  // What the camera should show of it.
  virtual Engine::Box GetBounds(const ObjectDefinition& definition) const = 0;
};

}  // namespace Vantorel::Museum
