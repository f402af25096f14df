#include "museum/world/Components.h"

#include "engine/scene/Template.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/camera/CameraZoomScale.h"
#include "museum/world/camera/SimpleCameraMovement.h"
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
  // clang-format on
}

}  // namespace Vantorel::Museum
