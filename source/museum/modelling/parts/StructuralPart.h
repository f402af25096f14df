#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/modelling/ISelectableObject.h"

namespace Vantorel::Modelling {

// A piece of a room's shell that the player can see, recolour and pick.
class StructuralPart : public Engine::SpaceComponent, public ISelectableObject {
 public:
  // Unless it is set, the one on this node, which is added when there is none.
  Engine::Ref<Engine::MeshRenderer> MeshRenderer;
  FIELDS(MeshRenderer)

  void SetRoomId(std::string id) { roomId_ = std::move(id); }
  void SetNamespacedEngineId(std::string id) { engineId_ = std::move(id); }

  void SetHighlighted(bool) override {}
  std::string NamespacedEngineId() const override { return engineId_; }
  bool IsEngineObject() const override { return true; }
  bool IsWaypoint() const override { return false; }
  std::string RoomId() const override { return roomId_; }

  void SetMaterials(std::vector<Engine::MaterialRef> materials) {
    Renderer().materials = std::move(materials);
  }
  void SetMaterial(int index, Engine::MaterialRef material) {
    Renderer().materials.at(index) = std::move(material);
  }
  // Its collider goes on working.
  void SetVisible(bool visible) { Renderer().SetEnabled(visible); }
  void ReassignMeshCollider();
  // In the world.
  Engine::Box Bounds() { return Renderer().Bounds(); }

  // A part that makes its own mesh does so in its next frame; this is for who needs it sooner.
  virtual void RebuildIfChanged() {}

  Engine::MeshRenderer& Renderer();

 private:
  std::string roomId_, engineId_;
};

}  // namespace Vantorel::Modelling
