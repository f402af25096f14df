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
  // What the camera should show of it.
  virtual Engine::Box GetBounds(const ObjectDefinition& definition) const = 0;

  // These two change all its materials, for tools:
  //   room.SetMaterialShaderProperty(&MeshMaterial::darkness, 0.5f);
  void ReplaceShaders(const std::string& shader) {
    SetMaterialShaderProperty(&Engine::MeshMaterial::shader, shader);
  }
  template <class T>
  void SetMaterialShaderProperty(T Engine::MeshMaterial::* property, const std::type_identity_t<T>& value) {
    for (const Engine::MaterialRef& material : OwnMaterials()) (*material).*property = value;
  }

 protected:
  virtual std::vector<Engine::MaterialRef> OwnMaterials() const = 0;
};

}  // namespace Vantorel::Museum
