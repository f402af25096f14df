#pragma once

#include "engine/space/Camera.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/world/streaming/SpritesheetZone.h"

namespace Vantorel::Museum {

// Decides, beside the camera, which rooms have their sprite sheets in full: all of them while there is memory
// enough, else those in view. It is enabled while it streams.
class ZoneSpritesheetStreamer : public Engine::Component, public Engine::Single<ZoneSpritesheetStreamer> {
 public:
  using Zones = std::vector<Engine::Ref<SpritesheetZone>>;

  Zones zones;            // a sheet goes to the first that takes it
  float visibleFOV = 12;  // the camera's size beyond which the small copies do everywhere
  FIELDS(zones, visibleFOV)

  // All that the launch needs: finds the zones unless they are given, adds every registered sheet, runs Init,
  // and from then on adds each sheet that is registered.
  Engine::Routine TakeOverRegisteredSheets();
  // Files it in its zone and gives it its small copy. One that belongs to no zone stays loaded for good.
  Engine::Routine AddSheet(SpritesheetRef sheet);
  // Loads everything, or begins to stream.
  Engine::Routine Init();

  void ApplicationOnLowMemory();
  // Stops streaming and loads everything.
  void TurnOff();

  Engine::Routine LoadAllZones();
  void LoadAllZonesAsync();
  Engine::Routine LoadAllLowRes();
  void UnloadAllZones();

  // With every active zone of the tree that this is a part of.
  void FillZones();

  // Spare: nothing calls these at present.
  void RemoveInitialSheets();
  void ClearZones();
  // For whoever wants streaming to stand still during a task, with its room and those around it loaded.
  void OnTaskStarted(const TaskDefinition& task);
  void OnTaskCompleted(const TaskDefinition&, bool) { held_ = false; }

 private:
  void OnCreate() override;
  void OnFrame() override;
  bool IsShortOfMemory() const;
  void ForEachZone(const std::function<void(SpritesheetZone&)>& call) const;

  Engine::Ref<Engine::Camera> camera_;
  bool held_ = false, ready_ = false, lowMemoryNoticed_ = false;
};

}  // namespace Vantorel::Museum
