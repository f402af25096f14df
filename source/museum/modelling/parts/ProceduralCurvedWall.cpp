/*
 * Picks the materials of a curved wall after each build, and passes a change on to the wall's
 * other side.
 */
#include "museum/modelling/parts/ProceduralCurvedWall.h"

#include "engine/space/Colliders.h"
#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {

void ProceduralCurvedWall::RebuildMaterials(bool isCalledByOtherSideOfWall) {
  if (IsFaded) {
    if (!FadedMaterial && OtherSide) FadedMaterial = OtherSide->FadedMaterial;
    SetMaterials({FadedMaterial, FadedMaterial});
  } else if (TestWallMaterial || TestCapMaterial) {
    SetMaterials({TestWallMaterial, TestCapMaterial});
  }
  // The argument true keeps the other side from calling back, which would never end if both sides
  // refer to each other.
  if (!isCalledByOtherSideOfWall && OtherSide) OtherSide->RebuildMaterials(true);
}

void ProceduralCurvedWall::AddLoft(Vec3 startOfLowerEdge, Vec3 endOfLowerEdge, float height, bool flipFace) {
  AddVerticalStrip(GeneratedModel, {startOfLowerEdge, endOfLowerEdge}, height).FlipFace = flipFace;
}

void ProceduralCurvedWall::OnMeshRebuilt() {
  RebuildMaterials(false);
  // This runs after each build but adds the collider only once. Later builds hand it their mesh in
  // ReassignMeshCollider.
  if (!Self().Get<Engine::MeshCollider>()) Self().Add<Engine::MeshCollider>();
}

}  // namespace Vantorel::Modelling
