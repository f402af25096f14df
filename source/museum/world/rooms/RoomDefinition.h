#pragma once

#include "engine/canvas/Text.h"
#include "engine/motion/Motion.h"
#include "game-bridge/RoomID.h"
#include "museum/data/content/TaskRecords.h"
#include "museum/data/save/SaveFile.h"
#include "museum/world/rooms/FloorAnimationDirector.h"
#include "museum/world/rooms/RoomSurfaces.h"
#include "utils/Boxed.h"

namespace Vantorel::Museum {

class ObjectPlacement;

// One room of the museum. It is locked or unlocked, dark or lit, finished or not. The component is on a node
// in the middle of the room.
class RoomDefinition : public RoomSurfaces {
 public:
  static constexpr char kStepOnStone[] = "audio/museum/step";

  RoomID E_RoomID = RoomID::INVALID;  // the room's id in the hidden-object game
  std::string RoomName;
  Engine::Ref<Engine::Text> Label;
  std::vector<StructuralPiece> StructuralPieces;
  std::vector<Engine::Ref<Engine::Node>> HardcodedFurniture;
  // Its children are the points of the camera's path through the room.
  Engine::Ref<Engine::Node> CameraPathContainer;
  bool UnlockedByDefault = false;  // used only by authoring tools
  bool Unlocked = false;
  float DefaultDarkness = 1;
  bool IsOpenAir = false;  // if true, the sky becomes dark together with this room
  TaskId FinishTask;
  std::string StepSound = kStepOnStone;  // sound of footsteps in this room
  std::vector<Engine::Ref<FloorAnimationDirector>> FloorAnimationDirectors;  // used only by authoring tools
  FIELDS_OF(RoomSurfaces, E_RoomID, RoomName, Label, StructuralPieces, HardcodedFurniture,
            CameraPathContainer, UnlockedByDefault, Unlocked, DefaultDarkness, IsOpenAir, FinishTask,
            FloorAnimationDirectors, StepSound)

  // Prepares the walls and floors. If the room's node has no SpritesheetZone yet, adds one. The zone loads
  // the pictures of the room's furniture.
  void Setup(const SurfaceMaterials& materials);
  RoomState State() const { return {RoomId, Unlocked, TargetDarkness(), finished_}; }

  // If a script unlocks the room, the hidden-object game is informed when the script's task is complete.
  void Unlock();
  void SetLocked() { Unlocked = false; }
  void Lock() { SetLocked(); }
  void TriggerUnlockEvent() const;

  void MarkRoomFinished(bool finished, bool triggerEvent);
  bool Finished() const { return finished_; }
  Engine::Event<RoomID> FinishEventDue;

  // From 0 (fully lit) to 1. Change it only with SetSceneDarkness or TweenToDarkness. Each of them ends a
  // change that is still running.
  Zelbrook::Utils::Boxed<float> Darkness{1};
  void SetSceneDarkness(float darkness);
  void TweenToDarkness(float darkness, float duration);
  float TargetDarkness() const;
  // Makes a piece of furniture as dark as the room from now on.
  void RegisterPlacement(ObjectPlacement& furniture);

  // Spare: not called in this repository, but code outside it may use these functions.
  RoomDefStruct ToDefinition() const;
  void SetUnlocked() { Unlocked = true; }
  void ShowLabel() { SetLabelShown(true); }
  void HideLabel() { SetLabelShown(false); }

 private:
  void OnStart() override;

  void SubscribeToCompletedTasks();
  void RegisterFixedFurniture();
  void SetLabelShown(bool shown);
  void CheckRoomFinished(const TaskDefinition& completedTask, bool wasStorySkipped);
  void ApplyDarknessToRoom(float darkness);
  void DarkenWallsFloorsAndFixedParts(float darkness);

  bool finished_ = false;
  Engine::Subscription unlockAfterTask_;
  Engine::Motion darknessChange_;
  float darknessTarget_ = 0;
};

}  // namespace Vantorel::Museum
