#pragma once

#include "museum/world/rooms/MaterialSet.h"
#include "museum/world/rooms/RoomRecords.h"

namespace Vantorel::Museum {

// Floors that change together. The second material is for every other tile of a checkerboard.
class FloorSet : public MaterialSet {
 public:
  void Setup(const SurfaceMaterials& materials);
  void Add(const RoomFloor& floor);

 private:
  void Show(int slot, const Covering& covering) override;
  Engine::Routine PlayTransition(int slot, Covering covering) override;
  Engine::Routine PlayEffectForChosenCovering(int slot) override;

  std::vector<RoomFloor> floors_;
};

}  // namespace Vantorel::Museum
