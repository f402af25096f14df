#pragma once

#include "museum/modelling/layout/WallModels.h"
#include "museum/modelling/parts/WallSide.h"

namespace Vantorel::Modelling {

// A wall along an arc round its node, with a mesh collider.
class ProceduralCurvedWall : public WallSide<ProceduralCurvedWall, CurvedWallSettings> {
 public:
  // Without any of its own, it keeps those that its room has given it.
  Engine::MaterialRef TestWallMaterial, TestCapMaterial;
  Engine::MaterialRef FadedMaterial;  // for both while it is faded; by default that of the other side
  bool IsFaded = false;
  FIELDS_OF(WallSide, TestWallMaterial, TestCapMaterial, FadedMaterial, IsFaded)

  void RebuildMaterials(bool fromOtherSide);

  // Spare: nothing calls these at present.
  // Adds an upright quad to GeneratedModel.
  void AddLoft(Vec3 p1, Vec3 p2, float height, bool flipFace);

 private:
  VantorelModelFile ModelOf(const CurvedWallSettings& settings) const override {
    return CurvedWallModel(settings);
  }
  void OnRebuilt() override;
};

}  // namespace Vantorel::Modelling
