/*
 * Builds the museum from its template and returns references to its main parts. Create copies the
 * container into the world, looks up the components in it and passes the settings on to them. Then
 * it moves the music player out and gives the levels access to the sprites. The references point
 * into the container, which is deactivated during levels but stays in the world.
 */
#include "museum/launch/MuseumSystems.h"

#include "engine/scene/Template.h"
#include "engine/scene/World.h"
#include "engine/space/Camera.h"
#include "game-bridge/MuseumZoneSprites.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/assets/sound/AudioCrossfader.h"
#include "museum/data/MetagameSettings.h"
#include "museum/data/MetagameState.h"
#include "museum/scripting/Screens.h"
#include "museum/scripting/chatter/ChatterChecker.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/streaming/SpritesheetUiImage.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"
#include "ui/VtUserInterface.h"

namespace Vantorel::Museum {

using namespace Engine;
using namespace RenovationGame;

namespace {

class ZoneSpritesFromStreamer : public MuseumZoneSprites {
 public:
  explicit ZoneSpritesFromStreamer(Ref<ZoneSpritesheetStreamer> streamer) : streamer_(streamer) {}

  // This flag turns false as soon as a level is requested, while the container may stay active
  // until the configured handoff hides it.
  bool IsMuseumShown() const override { return MetagameState::Current().IsMuseumShown(); }
  void UnloadAllZones() override { streamer_->UnloadAllZones(); }
  Routine LoadAllZones() override { return streamer_->LoadAllZones(); }

 private:
  Ref<ZoneSpritesheetStreamer> streamer_;
};

Node& CreateMainMetagameContainer(const LoadingSettings& settings) {
  return Template::Load(settings.MetagameContainerTemplate)->Copy(World::Current().Root());
}

// MobileEmulatedOnDesktop turns on both EmulateTouches and EnableMobileControls, so the second
// line depends on the first. Mobile sets only EnableMobileControls, and WebTooling only
// EditorMode.
void SetupInputControlMode(SimpleCameraMovement& camera, ControlMode mode) {
  camera.EmulateTouches = mode == ControlMode::MobileEmulatedOnDesktop;
  camera.EnableMobileControls = mode == ControlMode::Mobile || camera.EmulateTouches;
  camera.EditorMode = mode == ControlMode::WebTooling;
}

void CreateCamera(SimpleCameraMovement& camera, const InterfaceSettings& settings) {
  camera.Cam->SetEnabled(false);
  SetupInputControlMode(camera, settings.BuildControlMode);
}

// Moves the music player out of the museum's node. When this node is deactivated for a level, paused music in
// it would stop and later begin again from the start.
void KeepMusicThroughLevels(Node& container) {
  if (auto* music = container.GetInChildren<AudioCrossfader>())
    music->Self().SetParent(World::Current().Root());
}

void SetUpStoryScripts(SequenceExecutor& executor, const MetagameSettings& settings) {
  executor.TaskRunSpeed = settings.MetagameSpeed;
  // Drops what the list held before, so that it ends up with just the screens from the settings,
  // in their order. An address for which no screen is found is skipped.
  executor.BaseMetaUiElements.clear();
  for (const std::string& address : settings.StandardMetagameUiElements) {
    if (const auto element = Screens::Find(address)) executor.BaseMetaUiElements.push_back(element);
  }
}

// SetUpSystems uses the chatter checker, the camera and the building manager without a null check,
// so the container's template has to include them. The initializers must keep the order in which
// the struct declares its members.
MuseumSystems FindSystemsIn(Node& container) {
  return {.MainMetagameContainer = &container,
          .Furnisher = container.GetInChildren<MuseumFurnisher>(),
          .BuildingManager = container.GetInChildren<MuseumBuildingManager>(),
          .Camera = container.GetInChildren<SimpleCameraMovement>(),
          .CharacterManager = container.GetInChildren<WorldCharacterManager>(),
          .ChatterManager = container.GetInChildren<ChatterChecker>(),
          .ZoneStreamer = container.GetInChildren<ZoneSpritesheetStreamer>()};
}

void SetUpSystems(const MuseumSystems& systems, const MetagameSettings& settings) {
  // Create returns with the chatter checker and the camera still disabled, so a later step has to
  // enable them.
  systems.ChatterManager->SetEnabled(false);
  SetUpStoryScripts(*systems.ChatterManager->SequenceExecutor, settings);
  CreateCamera(*systems.Camera, settings);
  systems.BuildingManager->SetDefaultRoomStates();
}

// Makes the museum's sprites available to the levels.
void ShareSpritesWithLevels(const MuseumSystems& systems) {
  // Registered under the base type, which is how MuseumLevelTransition asks for it when it unloads
  // and reloads the zones around a level. This has to happen before the first level begins.
  CreateSharedObject<MuseumZoneSprites, ZoneSpritesFromStreamer>(systems.ZoneStreamer);
  RenovationGameApi::Metagame().ShowModelPicture = SpritesheetUiImage::ShowPictureOfModelIn;
}

}  // namespace

MuseumSystems MuseumSystems::Create() {
  const MetagameSettings& settings = MetagameSettings::Current();
  Node& container = CreateMainMetagameContainer(settings);
  const MuseumSystems systems = FindSystemsIn(container);
  SetUpSystems(systems, settings);
  KeepMusicThroughLevels(container);
  ShareSpritesWithLevels(systems);
  return systems;
}

}  // namespace Vantorel::Museum
