#include "museum/world/Components.h"

#include "engine/scene/Template.h"
#include "museum/world/ambient/CarLane.h"
#include "museum/world/ambient/Lights.h"
#include "museum/world/ambient/Movements.h"
#include "museum/world/ambient/Signs.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/camera/CameraZoomScale.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/donations/DonationBox.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/furnishing/ObjectGroupInstance.h"
#include "museum/world/furnishing/PlacementParticleSystem.h"
#include "museum/world/rooms/Doors.h"
#include "museum/world/rooms/FloorAnimationDirector.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/rooms/NavMeshLoader.h"
#include "museum/world/rooms/WallSet.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "museum/world/streaming/SpritesheetUiImage.h"
#include "museum/world/streaming/SpritesheetZone.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"

namespace Vantorel::Museum {

void RegisterWorldComponents() {
  // One a line, so that additions don't meet.
  // clang-format off
  REGISTER_COMPONENTS(
      CameraShake,
      CameraZoomScale,
      SimpleCameraMovement,
      MetagameMusicManager,
      SpritesheetUiImage,
      SpritesheetZone,
      ZoneSpritesheetStreamer)
  REGISTER_COMPONENTS(
      ABTextureSwapper,
      AnimateRotationOnEnable,
      CarLane,
      DonationBox,
      DoorAnimation,
      DoorLightAnimation,
      FadeLightIn,
      FlickerLight,
      FloorAnimationDirector,
      FloorDitheredStencilCover,
      MuseumBuildingManager,
      MuseumFurnisher,
      NavMeshLoader,
      ObjectGroupInstance,
      PlacementParticleSystem,
      RoomDefinition,
      ScalePulse,
      TextDisplayTween,
      WallAnimationDirector)
  // clang-format on
  // The canvas has a Rotate of its own.
  Engine::ComponentTypes::Register<Rotate>("RotateInSpace");
}

}  // namespace Vantorel::Museum
