#include "museum/modelling/parts/ProceduralCurvedWall.h"

#include "engine/space/Colliders.h"
#include "museum/modelling/layout/ModelDraft.h"

namespace Vantorel::Modelling {

void ProceduralCurvedWall::RebuildMaterials(bool isCalledByOtherSide) {
  if (IsFaded) {
    if (!FadedMaterial && OtherSide) FadedMaterial = OtherSide->FadedMaterial;
    SetMaterials({FadedMaterial, FadedMaterial});
  } else if (TestWallMaterial || TestCapMaterial) {
    SetMaterials({TestWallMaterial, TestCapMaterial});
  }
  if (!isCalledByOtherSide && OtherSide) OtherSide->RebuildMaterials(true);
}

void ProceduralCurvedWall::AddLoft(Vec3 start, Vec3 end, float height, bool flipFace) {
  AddVerticalStrip(GeneratedModel, {start, end}, height).FlipFace = flipFace;
}

void ProceduralCurvedWall::OnRebuilt() {
  RebuildMaterials(false);
  if (!Self().Get<Engine::MeshCollider>()) Self().Add<Engine::MeshCollider>();
}

}  // namespace Vantorel::Modelling
