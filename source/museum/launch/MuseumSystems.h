#pragma once

#include "engine/scene/Node.h"

namespace Vantorel::Museum {

class ChatterChecker;
class MuseumBuildingManager;
class MuseumFurnisher;
class SimpleCameraMovement;
class WorldCharacterManager;
class ZoneSpritesheetStreamer;

// The museum's world and those who run it; none of them before the launch has created them.
struct MuseumSystems {
  Engine::Ref<Engine::Node> MainMetagameContainer;
  Engine::Ref<MuseumFurnisher> Furnisher;
  Engine::Ref<MuseumBuildingManager> BuildingManager;
  Engine::Ref<SimpleCameraMovement> Camera;
  Engine::Ref<WorldCharacterManager> CharacterManager;
  Engine::Ref<ChatterChecker> ChatterManager;
  Engine::Ref<ZoneSpritesheetStreamer> ZoneStreamer;

  // As the settings say, with the camera and the chatter still off.
  static MuseumSystems Create();
};

}  // namespace Vantorel::Museum
