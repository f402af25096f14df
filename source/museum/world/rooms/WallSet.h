#pragma once

#include "museum/world/rooms/MaterialSet.h"
#include "museum/world/rooms/RoomRecords.h"

namespace Vantorel::Museum {

// Walls that are papered together: the first material is their face, the second their top. New paper comes
// down from above.
class WallSet : public MaterialSet {
 public:
  void Setup(const SurfaceMaterials& materials);
  void Add(const RoomWall& wall);

 private:
  void Show(int slot, const Covering& covering) override;
  Engine::Routine Sweep(int slot, Covering covering) override;
  Engine::Routine Admire(int slot) override;
  Engine::Routine RunDown(const Covering& covering, const std::string& effect);
  float Height() const;

  StructuralParts parts_;
  std::optional<std::string> restingShader_;  // while a sweep replaces it
};

}  // namespace Vantorel::Museum
