#pragma once

#include "museum/world/rooms/MaterialSet.h"
#include "museum/world/rooms/RoomRecords.h"

namespace Vantorel::Museum {

// The materials of a group of walls that change their wallpaper together. The first material is for the faces
// of the walls, and the second for their tops. During a change, the new wallpaper appears from the top of the
// wall to the bottom.
class WallMaterialSet : public MaterialSet {
 public:
  void Setup(const SurfaceMaterials& materials);
  void Add(const RoomWall& wall);

 private:
  void Show(int materialSlot, const Covering& wallpaper) override;
  Engine::Routine PlayTransition(int materialSlot, Covering newWallpaper) override;
  Engine::Routine PlayEffectOnChosenCovering(int materialSlot) override;
  Engine::Routine RevealWallpaperTopToBottom(const Covering& newWallpaper,
                                             const std::string& particleTemplate);
  float Height() const;

  StructuralParts parts_;
  std::optional<std::string> originalShader_;  // the normal shader, while a transition replaces it
};

}  // namespace Vantorel::Museum
