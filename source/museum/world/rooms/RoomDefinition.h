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

// One room of the museum: locked or open, dark or lit, finished or not. Its node stands in its middle.
class RoomDefinition : public RoomSurfaces {
 public:
  static constexpr char kStepOnStone[] = "audio/museum/step";

  RoomID E_RoomID = RoomID::INVALID;  // as the hidden-object half knows it
  std::string RoomName;
  Engine::Ref<Engine::Text> Label;
  std::vector<StructuralPiece> StructuralPieces;
  std::vector<Engine::Ref<Engine::Node>> HardcodedFurniture;
  Engine::Ref<Engine::Node> CameraPathContainer;  // its children are the points of the camera's tour
  bool UnlockedByDefault = false;                 // for authors
  bool Unlocked = false;
  float DefaultDarkness = 1;
  bool IsOpenAir = false;  // it is as dark as the sky
  TaskId FinishTask;
  std::string StepSound = kStepOnStone;                                      // of those who walk here
  std::vector<Engine::Ref<FloorAnimationDirector>> FloorAnimationDirectors;  // for authors
  FIELDS_OF(RoomSurfaces, E_RoomID, RoomName, Label, StructuralPieces, HardcodedFurniture,
            CameraPathContainer, UnlockedByDefault, Unlocked, DefaultDarkness, IsOpenAir, FinishTask,
            FloorAnimationDirectors, StepSound)

  // Also gives it a SpritesheetZone, unless it has one.
  void Setup(const SurfaceMaterials& materials);
  RoomState State() const { return {RoomId, Unlocked, TargetDarkness(), finished_}; }

  // When a script does this, the bridge hears of it once the script's task is complete.
  void Unlock();
  void SetLocked() { Unlocked = false; }
  void Lock() { SetLocked(); }
  void TriggerUnlockEvent() const;

  void MarkRoomFinished(bool finished, bool triggerEvent);
  bool Finished() const { return finished_; }
  Engine::Event<RoomID> FinishEventDue;

  // From 0, fully lit, to 1. It is changed through the two functions, each of which ends the other's work.
  Zelbrook::Utils::Boxed<float> Darkness{1};
  void SetSceneDarkness(float darkness);
  void TweenToDarkness(float darkness, float duration);
  float TargetDarkness() const;
  // It is as dark as the room from now on.
  void RegisterPlacement(ObjectPlacement& placement);

  // Spare: nothing calls these at present.
  RoomDefStruct ToDefinition() const;
  void SetUnlocked() { Unlocked = true; }
  void ShowLabel() { SetLabelShown(true); }
  void HideLabel() { SetLabelShown(false); }

 private:
  void OnStart() override;

  void SetLabelShown(bool shown);
  void CheckRoomFinished(const TaskDefinition& task, bool wasFastForward);
  void ShowDarkness(float darkness);
  void Darken(float darkness);

  bool finished_ = false;
  Engine::Subscription unlockAfterTask_;
  Engine::Motion darknessChange_;
  float darknessTarget_ = 0;
};

}  // namespace Vantorel::Museum
