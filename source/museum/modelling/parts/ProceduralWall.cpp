/*
 * Builds one side of a straight wall, pairs it with the side at the same place, and fits a box
 * collider to the mesh.
 */
#include "museum/modelling/parts/ProceduralWall.h"

#include "engine/space/Colliders.h"

namespace Vantorel::Modelling {

void ProceduralWall::RebuildIfChanged() {
  if (DisableMeshGeneration) return;
  // The search comes before the build because SettingsForMesh reads Cutaway from the other side.
  // It runs at most once, even if it finds nothing.
  if (!OtherSide && !std::exchange(hasSearched_, true)) LinkWithOtherSideOfWall();
  WallSide::RebuildIfChanged();
}

VantorelModelFile ProceduralWall::BuildModel(const StraightWallSettings& settings) const {
  return BuildStraightWallModel(settings, Self().WorldPosition(), Self().WorldRotation());
}

void ProceduralWall::OnMeshRebuilt() {
  // An empty mesh adds no collider and leaves an existing one as it was.
  if (Renderer().mesh->Shape().positions.empty()) return;
  auto* collider = Self().Get<Engine::BoxCollider>();
  (collider ? *collider : Self().Add<Engine::BoxCollider>()).FitToMesh();
}

void ProceduralWall::LinkWithOtherSideOfWall() {
  constexpr float kSamePlace = 0.1f;
  for (ProceduralWall* wall : Running()) {
    if (wall == this || !wall->IsAlive()) continue;
    if (glm::distance(wall->Self().WorldPosition(), Self().WorldPosition()) > kSamePlace) continue;
    OtherSide = wall;
    // Links both directions, so the other wall doesn't need to search.
    wall->OtherSide = this;
    return;
  }
}

}  // namespace Vantorel::Modelling
