#pragma once

#include "engine/space/ListedComponent.h"
#include "museum/modelling/layout/WallModels.h"
#include "museum/modelling/parts/WallSide.h"

namespace Vantorel::Modelling {

// A straight wall with a box collider. If OtherSide isn't set, the wall at the same position becomes the
// other side.
class ProceduralWall
    : public Engine::ListedComponent<ProceduralWall, WallSide<ProceduralWall, StraightWallSettings>> {
 public:
  bool DisableMeshGeneration = false;
  FIELDS_OF(WallSide, DisableMeshGeneration)

  void RebuildIfChanged() override;

 private:
  VantorelModelFile BuildModel(const StraightWallSettings& settings) const override;
  void OnRebuilt() override;
  void FindOtherSideOfWall();

  bool hasSearched_ = false;
};

}  // namespace Vantorel::Modelling
