#pragma once

#include "engine/scene/Node.h"

namespace Vantorel::Museum {

class ChatterChecker;
class MuseumBuildingManager;
class MuseumFurnisher;
class SimpleCameraMovement;
class WorldCharacterManager;
class ZoneSpritesheetStreamer;

// The main objects of the museum. They are null until the launch has created them.
struct MuseumSystems {
  Engine::Ref<Engine::Node> MainMetagameContainer;
  Engine::Ref<MuseumFurnisher> Furnisher;
  Engine::Ref<MuseumBuildingManager> BuildingManager;
  Engine::Ref<SimpleCameraMovement> Camera;
  Engine::Ref<WorldCharacterManager> CharacterManager;
  Engine::Ref<ChatterChecker> ChatterManager;
  Engine::Ref<ZoneSpritesheetStreamer> ZoneStreamer;

  // Creates the museum from the template that the settings name. The camera and the characters' chatter are
  // still disabled.
  static MuseumSystems Create();
};

}  // namespace Vantorel::Museum
