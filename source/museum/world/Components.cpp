/*
 * Makes the component types of the museum's world known to the engine by name. It consists of a
 * single function without state of its own, and the long list of headers is there because each
 * registered type must be declared at this point. A new component therefore needs two additions:
 * the include of its header and its entry in the list. Several headers declare more than one
 * component, so the list is longer than the includes suggest and an include may be needed by
 * several entries.
 */
#include "museum/world/Components.h"

#include "engine/scene/Template.h"
#include "museum/world/ambient/CarLane.h"
#include "museum/world/ambient/Lights.h"
#include "museum/world/ambient/Movements.h"
#include "museum/world/ambient/Signs.h"
#include "museum/world/camera/CameraShake.h"
#include "museum/world/camera/CameraZoomScale.h"
#include "museum/world/camera/SimpleCameraMovement.h"
#include "museum/world/characters/CharacterInstance.h"
#include "museum/world/characters/WorldCharacterManager.h"
#include "museum/world/characters/acting/Acts.h"
#include "museum/world/characters/acting/CharacterAnimationManager.h"
#include "museum/world/characters/acting/StateBehaviours.h"
#include "museum/world/characters/decorations/BlobShadow.h"
#include "museum/world/characters/decorations/CharacterAnimationTrigger.h"
#include "museum/world/characters/decorations/CharacterGlow.h"
#include "museum/world/characters/look/CharacterFacialExpressions.h"
#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/pose/BodyWeight.h"
#include "museum/world/characters/pose/Footwork.h"
#include "museum/world/characters/pose/Hands.h"
#include "museum/world/characters/pose/Inertia.h"
#include "museum/world/characters/pose/JiggleJoint.h"
#include "museum/world/characters/pose/NearerToCamera.h"
#include "museum/world/characters/pose/Reach.h"
#include "museum/world/characters/pose/SwayJoint.h"
#include "museum/world/characters/props/CharacterPropManager.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/characters/speech/IdleSpeechHandler.h"
#include "museum/world/characters/speech/SpeechBubbleCalloutPositioner.h"
#include "museum/world/characters/steering/CharacterLocomotion.h"
#include "museum/world/characters/work/AtWork.h"
#include "museum/world/donations/DonationBox.h"
#include "museum/world/donations/DonationBubble.h"
#include "museum/world/furnishing/Handhold.h"
#include "museum/world/furnishing/MuseumFurnisher.h"
#include "museum/world/furnishing/PlacementParticleSystem.h"
#include "museum/world/rooms/Doors.h"
#include "museum/world/rooms/FloorAnimationDirector.h"
#include "museum/world/rooms/GroundBlock.h"
#include "museum/world/rooms/MuseumBuildingManager.h"
#include "museum/world/rooms/NavMeshLoader.h"
#include "museum/world/rooms/WallAnimationDirector.h"
#include "museum/world/sound/MetagameMusicManager.h"
#include "museum/world/spare/ObjectGroupInstance.h"
#include "museum/world/streaming/SpritesheetUiImage.h"
#include "museum/world/streaming/SpritesheetZone.h"
#include "museum/world/streaming/ZoneSpritesheetStreamer.h"

namespace Vantorel::Museum {

// Has to run before templates that contain these components are read. The types in the list are
// given without a name, while Rotate gets its name as a string. A template that should turn an
// object in space must therefore say "RotateInSpace", since "Rotate" stands for the component for
// canvases. Adding Rotate to the list as well would bring back the clash of names. The entries are
// arguments of a macro, so each one but the last is followed by a comma.
void RegisterWorldComponents() {
  // One component per line, so that branches which add components can be merged without conflicts.
  // clang-format off
  REGISTER_COMPONENTS(
      ABTextureSwapper,
      Acts,
      AnimateRotationOnEnable,
      AtWork,
      BlobShadow,
      BodyWeight,
      BookReadLookTarget,
      CameraShake,
      CameraZoomScale,
      CarLane,
      CharacterAnimationManager,
      CharacterAnimationStateTrigger,
      CharacterAnimationTrigger,
      CharacterFacialExpressions,
      CharacterGlow,
      CharacterGlowV2,
      CharacterInstance,
      CharacterLocomotion,
      CharacterPropManager,
      DaytimeSound,
      DonationBox,
      DonationBubble,
      DoorAnimation,
      DoorLightAnimation,
      FadeLightIn,
      Figure,
      FlickerLight,
      FloorAnimationDirector,
      FloorDitheredStencilCover,
      Footwork,
      GroundBlock,
      Handhold,
      Hands,
      IdleSpeechHandler,
      Inertia,
      JiggleJoint,
      SwayJoint,
      MetagameMusicManager,
      MuseumBuildingManager,
      MuseumFurnisher,
      NavMeshLoader,
      NearerToCamera,
      ObjectGroupInstance,
      PlacementParticleSystem,
      PropDefinition,
      RandomAnimationSwitch,
      RandomTimedAnimationTrigger,
      Reach,
      RoomDefinition,
      RoomLight,
      ScalePulse,
      Shy,
      SimpleCameraMovement,
      SkyTint,
      SpeechBubbleCalloutPositioner,
      SpritesheetUiImage,
      SpritesheetZone,
      TextDisplayTween,
      TorchAim,
      WallAnimationDirector,
      WorldCharacterManager,
      ZoneSpritesheetStreamer)
  // clang-format on
  // Registered under another name, because the hidden-object levels already have a component "Rotate" for
  // canvases.
  Engine::ComponentTypes::Register<Rotate>("RotateInSpace");
}

}  // namespace Vantorel::Museum
