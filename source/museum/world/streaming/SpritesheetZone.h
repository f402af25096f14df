#pragma once

#include "engine/base/Geometry.h"
#include "engine/space/SpaceNode.h"
#include "museum/assets/sheets/Spritesheet.h"

namespace Vantorel::Museum {

// The sprite sheets of one room, and the box that must be in view for them to be needed in full.
class SpritesheetZone : public Engine::SpaceComponent {
 public:
  std::string RoomId;  // left empty, it is the node's name
  std::vector<SpritesheetRef> spritesheets;
  Engine::Vec3 offset{0}, size{0};  // of the box, whose middle counts from the node's place
  FIELDS(RoomId, spritesheets, offset, size)

  // Takes a sheet whose name holds the room's id, but none while it loads.
  bool TryAddSheet(const SpritesheetRef& sheet);
  // Gives up those with "init" in their names.
  void RemoveInitSheets();

  // Loads or unloads the sheets by the answer.
  bool TestVisible(const Engine::Frustum& planes, bool disallowLoad);
  void UpdateSpritesheetState(bool visible);
  // One after another; a sheet that fails is passed over. Ends at once when it is under way already.
  Engine::Routine LoadSheets();
  void UnloadSheets();

  bool IsLoading() const { return loading_; }
  bool IsLoaded() const { return loaded_; }
  Engine::Box Bounds() const { return Engine::Box::Around(Self().WorldPosition() + offset, size); }
  // On the ground, and also when there is a small gap between them.
  bool Overlaps(const SpritesheetZone& other) const;

 private:
  void OnCreate() override;
  void OnDestroy() override;
  static Engine::Routine LoadPass(Engine::Ref<SpritesheetZone> self);

  bool loading_ = false, loaded_ = false;
};

}  // namespace Vantorel::Museum
