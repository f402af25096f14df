#pragma once

#include "engine/space/ListedComponent.h"
#include "museum/modelling/layout/WallModels.h"
#include "museum/modelling/parts/WallSide.h"

namespace Vantorel::Modelling {

// One of the two sides of a straight wall, with a box collider. OtherSide is the ProceduralWall that forms
// the other side. If it isn't set, this component searches for it at its own position.
class ProceduralWall
    : public Engine::ListedComponent<ProceduralWall, WallSide<ProceduralWall, StraightWallSettings>> {
 public:
  bool DisableMeshGeneration = false;
  FIELDS_OF(WallSide, DisableMeshGeneration)

  void RebuildIfChanged() override;

 private:
  VantorelModelFile BuildModel(const StraightWallSettings& settings) const override;
  void OnMeshRebuilt() override;
  void LinkWithOtherSideOfWall();

  bool hasSearched_ = false;
};

}  // namespace Vantorel::Modelling
