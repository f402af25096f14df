#pragma once

#include "museum/modelling/layout/WallModels.h"
#include "museum/modelling/parts/WallSide.h"

namespace Vantorel::Modelling {

// A wall along an arc around its node. It has a mesh collider.
class ProceduralCurvedWall : public WallSide<ProceduralCurvedWall, CurvedWallSettings> {
 public:
  // The materials of the wallpaper and of the wall's top. If both are null, the wall keeps the materials that
  // its room has set.
  Engine::MaterialRef TestWallMaterial, TestCapMaterial;
  // The material of the wallpaper and of the wall's top while IsFaded is true. If it is null, the
  // FadedMaterial of the wall's other side is used.
  Engine::MaterialRef FadedMaterial;
  bool IsFaded = false;
  FIELDS_OF(WallSide, TestWallMaterial, TestCapMaterial, FadedMaterial, IsFaded)

  void RebuildMaterials(bool isCalledByOtherSideOfWall);

  // Spare: not called in this repository, but code outside it may use this function.

  // Adds a vertical quad to GeneratedModel.
  void AddLoft(Vec3 startOfLowerEdge, Vec3 endOfLowerEdge, float height, bool flipFace);

 private:
  VantorelModelFile BuildModel(const CurvedWallSettings& settings) const override {
    return BuildCurvedWallModel(settings);
  }
  void OnMeshRebuilt() override;
};

}  // namespace Vantorel::Modelling
