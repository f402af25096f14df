#pragma once

#include "engine/render/MeshMaterial.h"
#include "engine/routines/Routine.h"
#include "engine/space/SpaceNode.h"
#include "museum/data/content/WorldRecords.h"

namespace Vantorel::Museum {

// Describes a group of walls or floors whose wallpaper or flooring can be changed. The content calls it an
// engine object, because it is part of the building and has no furniture model.
struct CustomFurnisherDefinition {
  std::string RoomId, EngineId, Name, Type, Description;
  FIELDS(RoomId, EngineId, Name, Type, Description)

  std::string NamespacedEngineId() const { return RoomId + "::" + EngineId; }
};

// Shows the wallpapers and floorings that are chosen for a part of the building, such as a room.
class CustomFurnisher : public Engine::SpaceComponent {
 public:
  virtual bool CanFurnish(const ObjectDefinition& wallOrFloor) const = 0;
  // Shows the wallpaper or flooring with this index. -1 removes it.
  virtual void Furnish(const ObjectDefinition& wallOrFloor, int designIndex, bool skipTransition) = 0;
  // Starts to load the wallpaper or flooring with this index. The returned routine waits until it is loaded,
  // but only for a limited time.
  virtual Engine::Routine PreloadFurnishing(const ObjectDefinition& wallOrFloor, int designIndex) = 0;
  virtual std::vector<CustomFurnisherDefinition> GetCustomFurnisherDefinitions() const = 0;
  // Returns the bounds that the camera should show.
  virtual Engine::Box GetBounds(const ObjectDefinition& wallOrFloor) const = 0;

  // These two functions are for developer tools. They change the materials of all walls and floors in this
  // part of the building, which is usually a room. For example, this call sets their darkness:
  //   room.SetMaterialShaderProperty(&MeshMaterial::darkness, 0.5f);
  void ReplaceShaders(const std::string& newShaderOfWallsAndFloors) {
    SetMaterialShaderProperty(&Engine::MeshMaterial::shader, newShaderOfWallsAndFloors);
  }
  template <class T>
  void SetMaterialShaderProperty(T Engine::MeshMaterial::* property, const std::type_identity_t<T>& value) {
    for (const Engine::MaterialRef& material : MaterialsOfWallsAndFloors()) (*material).*property = value;
  }

 protected:
  virtual std::vector<Engine::MaterialRef> MaterialsOfWallsAndFloors() const = 0;
};

}  // namespace Vantorel::Museum
