#pragma once

#include "museum/world/furnishing/CustomFurnisher.h"
#include "museum/world/rooms/RoomRecords.h"
#include "museum/world/rooms/WallOrFloorGroup.h"

namespace Vantorel::Museum {

class MaterialSet;

// The walls and floors of a room. Shows the wallpapers and floorings that are chosen for them.
class RoomSurfaces : public CustomFurnisher {
 public:
  // Floors are on this node layer, so that ray casts can find them. If the template of a floor sets another
  // layer, the floor keeps that layer.
  static constexpr int kFloorLayer = 9;

  std::string RoomId;  // the room's id in content, scripts and saves, such as "main-lobby"
  std::vector<RoomWall> Walls;
  std::vector<RoomFloor> Floors;
  // The point in the world that the camera shows while the player chooses wallpaper. By default the camera
  // shows all walls that change.
  std::optional<Engine::Vec3> WallFocus;
  FIELDS(RoomId, Walls, Floors, WallFocus)

  StructuralParts WallParts() const;
  StructuralParts FloorParts() const;
  Engine::Box CalculateBounds() const;

  bool CanFurnish(const ObjectDefinition& wallOrFloor) const override;
  void Furnish(const ObjectDefinition& wallOrFloor, int designIndex, bool skipTransition) override;
  Engine::Routine PreloadFurnishing(const ObjectDefinition& wallOrFloor, int designIndex) override;
  std::vector<CustomFurnisherDefinition> GetCustomFurnisherDefinitions() const override;
  Engine::Box GetBounds(const ObjectDefinition& wallOrFloor) const override;

  // Spare: not called in this repository, but code outside it may use these functions.
  void SetWallsHidden(bool hidden) const;
  void SetFloorHidden(bool hidden) const;

 protected:
  void SetupSurfaces(const SurfaceMaterials& defaultMaterials);
  std::vector<Engine::MaterialRef> MaterialsOfWallsAndFloors() const override;

 private:
  void SetRoomAndGroupOfParts(const StructuralParts& parts, const WallOrFloorGroup& group) const;
  void AddFloorColliders() const;
  // Returns the WallMaterialSet or FloorMaterialSet that all walls or floors of the group share.
  template <class Set>
  Set& GetOrCreateMaterialSet(const WallOrFloorGroup& surfaces, const SurfaceMaterials& defaultMaterials);
  StructuralParts WallPartsWhere(const std::function<bool(const RoomWall&)>& isIncluded) const;

  // The materials of each group of walls or floors. The key is the kind and the number of the group.
  std::map<std::pair<WallOrFloorGroup::Kind, int>, Engine::Ref<MaterialSet>> materialSets_;
};

}  // namespace Vantorel::Museum
