#pragma once

#include "engine/base/Geometry.h"
#include "engine/space/SpaceNode.h"
#include "museum/assets/sheets/Spritesheet.h"

namespace Vantorel::Museum {

// The sprite sheets with the pictures of one room, and a box around this room. While the camera doesn't see
// the box, small copies can replace the full textures of the sheets to save memory.
class SpritesheetZone : public Engine::SpaceComponent {
 public:
  std::string RoomId;  // by default the node's name
  std::vector<SpritesheetRef> spritesheets;
  // The box around the room: the offset from the node to the centre of the box, and the size of the box.
  Engine::Vec3 offset{0}, size{0};
  FIELDS(RoomId, spritesheets, offset, size)

  // Adds the sheet if its name contains the room's id. Adds nothing and returns false if the name doesn't
  // contain it, or while the zone is loading.
  bool TryAddSheet(const SpritesheetRef& sheet);
  // Unloads and removes the sheets with "init" in their names.
  void RemoveInitSheets();

  // Returns whether the camera sees the zone's box, and loads or unloads the sheets accordingly. With
  // `isCameraTooFarAway`, the box counts as not visible.
  bool TestVisible(const Engine::Frustum& cameraView, bool isCameraTooFarAway);
  void UpdateSpritesheetState(bool isZoneVisible);
  // Loads the sheets one after another. Sheets that can't be loaded are skipped. Ends at once if the zone is
  // already loading.
  Engine::Routine LoadSheets();
  void UnloadSheets();

  bool IsLoading() const { return loading_; }
  bool IsLoaded() const { return loaded_; }
  Engine::Box Bounds() const { return Engine::Box::Around(Self().WorldPosition() + offset, size); }
  // Returns whether the zones overlap, seen from above. Zones with only a small gap between them count, too.
  bool Overlaps(const SpritesheetZone& other) const;

 private:
  void OnCreate() override;
  void OnDestroy() override;
  static Engine::Routine LoadAllSheetsOfRoom(Engine::Ref<SpritesheetZone> self);

  bool loading_ = false, loaded_ = false;
};

}  // namespace Vantorel::Museum
