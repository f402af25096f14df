#pragma once

#include "engine/space/MeshRenderer.h"
#include "museum/modelling/ISelectableObject.h"

namespace Vantorel::Modelling {

// A wall, a floor or another part of a room that is visible, can be selected and can get other materials.
class StructuralPart : public Engine::SpaceComponent, public ISelectableObject {
 public:
  // By default the MeshRenderer on the same node, which is added if there is none.
  Engine::Ref<Engine::MeshRenderer> MeshRenderer;
  FIELDS(MeshRenderer)

  void SetRoomId(std::string id) { roomId_ = std::move(id); }
  void SetIdOfWallOrFloorGroup(std::string id) { idOfWallOrFloorGroup_ = std::move(id); }

  void SetHighlighted(bool) override {}
  std::string NamespacedEngineId() const override { return idOfWallOrFloorGroup_; }
  bool IsEngineObject() const override { return true; }
  bool IsWaypoint() const override { return false; }
  std::string RoomId() const override { return roomId_; }

  void SetMaterials(std::vector<Engine::MaterialRef> materials);
  void SetMaterial(int index, Engine::MaterialRef material);
  // Shows or hides the part. Its collider stays active.
  void SetVisible(bool visible) { Renderer().SetEnabled(visible); }
  void ReassignMeshCollider();
  // The bounds in world coordinates.
  Engine::Box Bounds() { return Renderer().Bounds(); }

  // Builds the mesh now if the settings have changed. Without this call, a part that builds its own mesh does
  // it in its next frame.
  virtual void RebuildIfChanged() {}

  Engine::MeshRenderer& Renderer();

 private:
  std::string roomId_, idOfWallOrFloorGroup_;
};

}  // namespace Vantorel::Modelling
