#pragma once

#include "engine/space/Camera.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/world/streaming/SpritesheetZone.h"

namespace Vantorel::Museum {

// Decides which rooms have full sprite sheets and which have small copies. If there is enough memory, all
// rooms have full ones, otherwise only the visible rooms ("streaming"). The component belongs on the camera's
// node, and is enabled during streaming.
class ZoneSpritesheetStreamer : public Engine::Component, public Engine::Single<ZoneSpritesheetStreamer> {
 public:
  using Zones = std::vector<Engine::Ref<SpritesheetZone>>;

  Zones zones;  // each sheet is added to the first zone that accepts it
  // Used only if there isn't enough memory for the full sprite sheets of all rooms. Visible rooms then have
  // full sheets, and the others have small copies with a lower resolution. But if Camera::size (half of the
  // height of the visible area) is greater than this value, all rooms have small copies.
  float visibleFOV = 12;
  FIELDS(zones, visibleFOV)

  // Called while the game starts. Fills the list `zones` if it is empty, adds all registered sheets to their
  // zones, and calls Init. Sheets that are registered later are added automatically.
  Engine::Routine PrepareSheetsOfAllRooms();
  // Loads a sprite sheet and adds it to the SpritesheetZone of its room, which contains all sheets with
  // pictures of this room. If only small copies of this room's sheets are loaded at the moment, the new sheet
  // is replaced by a small copy, too. A sheet that belongs to no room stays loaded.
  Engine::Routine AddSheet(SpritesheetRef sheet);
  // Loads the sprite sheets of all rooms. If there isn't enough memory for them, starts streaming instead:
  // only visible rooms then have full sheets, and the others have small copies.
  Engine::Routine Init();

  void ApplicationOnLowMemory();
  // Ends the streaming mode, in which rooms that aren't visible have only small copies of their sprite
  // sheets. Then starts to load the full sheets of all rooms.
  void TurnOff();

  Engine::Routine LoadAllZones();
  void LoadAllZonesAsync();
  Engine::Routine LoadAllLowRes();
  void UnloadAllZones();

  // Fills the list `zones` with the SpritesheetZones of the rooms. Searches the whole node tree to which this
  // component belongs, and ignores inactive nodes.
  void FillZones();

  // Spare: the game calls none of the following public functions, but code outside this repository may use
  // them.
  void RemoveInitialSheets();
  void ClearZones();
  // Loads the sprite sheets of the task's room and of the rooms around it. Until OnTaskCompleted is called,
  // the camera's movements don't cause any sheets to be loaded or unloaded.
  void OnTaskStarted(const TaskDefinition& task);
  void OnTaskCompleted(const TaskDefinition&, bool /*wasStorySkipped*/) { isPaused_ = false; }

 private:
  void OnCreate() override;
  void OnFrame() override;
  void SubscribeToNewSheets();
  void LoadSheetsOfRoomAndNeighbours(const std::string& roomId);
  bool IsMemoryLow() const;
  void ForEachZone(const std::function<void(SpritesheetZone&)>& call) const;

  Engine::Ref<Engine::Camera> camera_;
  bool isPaused_ = false, isInitialised_ = false, lowMemoryNoticed_ = false;
};

}  // namespace Vantorel::Museum
