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
  void Show(int materialSlot, const Covering& flooring) override;
  Engine::Routine PlayTransition(int materialSlot, Covering newFlooring) override;
  Engine::Routine PlayEffectForChosenCovering(int materialSlot) override;

  std::vector<RoomFloor> floors_;
};

}  // namespace Vantorel::Museum
