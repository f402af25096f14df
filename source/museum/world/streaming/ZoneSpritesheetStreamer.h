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

  Zones zones;            // each sheet is added to the first zone that accepts it
  float visibleFOV = 12;  // if the camera size is larger, all rooms show the small copies of their sheets
  FIELDS(zones, visibleFOV)

  // Called while the game starts. Fills the list `zones` if it is empty, adds all registered sheets to their
  // zones, and calls Init. Sheets that are registered later are added automatically.
  Engine::Routine PrepareSheetsOfAllRooms();
  // Adds the sheet to its zone and loads it. If the zone's full sheets aren't loaded at the moment, only a
  // small copy of the new sheet is kept. A sheet that belongs to no zone stays loaded.
  Engine::Routine AddSheet(SpritesheetRef sheet);
  // Loads all sheets, or starts streaming if there isn't enough memory.
  Engine::Routine Init();

  void ApplicationOnLowMemory();
  // Stops streaming and loads all sheets.
  void TurnOff();

  Engine::Routine LoadAllZones();
  void LoadAllZonesAsync();
  Engine::Routine LoadAllLowRes();
  void UnloadAllZones();

  // Finds all active zones in the node tree to which this component belongs.
  void FillZones();

  // Spare: not called in this repository, but code outside it may use these functions.
  void RemoveInitialSheets();
  void ClearZones();
  // Stops streaming during a task. The sheets of the task's room and of the rooms around it are loaded.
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
