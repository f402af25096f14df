/*
 * Keeps the state of one room and passes it on to whatever shows or saves it. Setup prepares
 * surfaces and fixed parts, and OnStart later measures the room for its SpritesheetZone. Later
 * changes of darkness go through ApplyDarknessToRoom, which stores the value in Darkness and then
 * writes it to walls, floors and structural pieces. Completed tasks can mark the room finished,
 * which updates its record in Progression.
 */
#include "museum/world/rooms/RoomDefinition.h"

#include "game-bridge/RenovationGameApi.h"
#include "museum/data/save/Progression.h"
#include "museum/data/tasks/Storyteller.h"
#include "museum/data/tasks/TaskLists.h"
#include "museum/data/tasks/TaskManager.h"
#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/streaming/SpritesheetZone.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSameDarkness = 0.001f;
constexpr float kMaxFurnitureHeight = 4;

void SetDarknessBelow(const Node& node, float darkness) {
  std::vector<MeshRenderer*> renderers;
  node.GetAllInChildren(renderers);
  for (MeshRenderer* renderer : renderers) renderer->darkness = darkness;
}

}  // namespace

void RoomDefinition::Setup(const SurfaceMaterials& materials) {
  if (Label) Label->SetText(RoomName);
  SubscribeToCompletedTasks();
  RegisterFixedFurniture();
  const bool hasZoneThatLoadsSpritesheets = Self().Get<SpritesheetZone>() != nullptr;
  if (!hasZoneThatLoadsSpritesheets) Self().Add<SpritesheetZone>().RoomId = RoomId;
  // This must come before the darkening below. It removes null parts from the walls and floors,
  // and the darkening uses each part without a check.
  SetupSurfaces(materials);
  constexpr float kLit = 0, kDark = 1;
  DarkenWallsFloorsAndFixedParts(Unlocked ? kLit : kDark);
}

void RoomDefinition::SubscribeToCompletedTasks() {
  const bool hasIdInHiddenObjectGame = E_RoomID != RoomID::INVALID;
  if (!hasIdInHiddenObjectGame) return ReportError("Room {} has RoomID enum set to invalid!", RoomName);
  TaskManager::TaskCompleted().Subscribe(*this, &RoomDefinition::CheckRoomFinished);
}

void RoomDefinition::RegisterFixedFurniture() {
  // Entries are appended without a look at existing ones, so a second call of Setup would register
  // the same furniture again.
  for (const auto& furniture : HardcodedFurniture) {
    if (furniture) StructuralPieces.push_back({furniture->name, furniture});
  }
}

// The room's size can be measured only now, when all its walls exist.
void RoomDefinition::OnStart() {
  Box bounds = CalculateBounds();
  // Makes the box reach at least 4 units above its lowest point. Walls from height 0 to 3 give a
  // box from 0 to 4, while walls up to 5 leave it as it is.
  bounds = bounds.Including(bounds.min + kUp * kMaxFurnitureHeight);
  auto* zone = Self().Get<SpritesheetZone>();
  // A size of 0 means that nobody has chosen one. A zone with its own size keeps that size and its
  // offset.
  if (!zone || zone->size != Vec3(0)) return;
  zone->offset = bounds.Centre() - Self().WorldPosition();
  zone->size = bounds.Size();
}

RoomDefStruct RoomDefinition::ToDefinition() const {
  return {RoomId, RoomName, Self().WorldPosition(), Walls, Floors, StructuralPieces};
}

void RoomDefinition::Unlock() {
  // The exchange sets Unlocked even if the story is idle. Only the wait for a task is left out
  // then, or if the room was already unlocked.
  if (std::exchange(Unlocked, true) || Story().Idle()) return;
  unlockAfterTask_ =
      TaskManager::TaskCompleted().Subscribe([this](const TaskDefinition&, bool wasStorySkipped) {
        // Ends the wait at the first completed task, so that later tasks don't report the room
        // again.
        unlockAfterTask_.End();
        if (!wasStorySkipped) TriggerUnlockEvent();
      });
}

void RoomDefinition::TriggerUnlockEvent() const {
  RenovationGame::RenovationGameApi::Metagame().UnlockRoom(E_RoomID);
}

// Also checks whether FinishTask was completed earlier. If the game's content has changed since the save was
// written, FinishTask may now be a task that the player has already completed.
void RoomDefinition::CheckRoomFinished(const TaskDefinition& completedTask, bool /*wasStorySkipped*/) {
  // There is no celebration if a developer skips the room's tasks.
  if (!finished_ && (completedTask.TaskId == FinishTask || TaskManager::TaskComplete(FinishTask)))
    MarkRoomFinished(true, !Shared<TaskLists>().isFastForwarding);
}

void RoomDefinition::MarkRoomFinished(bool finished, bool triggerEvent) {
  // Set before the event and the update, because State() and Finished() read this field.
  finished_ = finished;
  if (finished && triggerEvent) FinishEventDue.Raise(E_RoomID);
  ReportInformation("Room {}{}", RoomName, finished ? " finished!" : " unfinished!");
  Progression::UpdateRoom(State());
}

void RoomDefinition::SetSceneDarkness(float darkness) {
  // A change that is still running would otherwise overwrite the new value at its next step.
  darknessChange_.Kill();
  ApplyDarknessToRoom(darkness);
}

void RoomDefinition::TweenToDarkness(float darkness, float duration) {
  // Compares with the target, not with the present value. If a change from 1 to 0 has reached 0.6,
  // a new request for 0 lets it continue, while a request for 1 starts a new change from 0.6.
  if (std::abs(TargetDarkness() - darkness) < kSameDarkness) return;
  darknessChange_.Kill();
  darknessTarget_ = darkness;
  darknessChange_ = Animate(*this, Darkness.Value(), darkness, duration, [this](float now) {
                      ApplyDarknessToRoom(now);
                    }).Eased(Ease::QuadEaseInOut);
}

float RoomDefinition::TargetDarkness() const {
  // The stored target counts only during a change. State() uses this result, so a record made
  // halfway through a change holds the final darkness.
  return darknessChange_.IsActive() ? darknessTarget_ : Darkness.Value();
}

void RoomDefinition::RegisterPlacement(ObjectPlacement& furniture) {
  furniture.SetDarkness(Darkness.Value());
  Darkness.Changed.Subscribe(
      furniture, [&furniture](const auto& darkness, float) { furniture.SetDarkness(darkness.Value()); });
}

void RoomDefinition::SetLabelShown(bool shown) {
  if (Label) Label->Self().SetActive(shown);
}

void RoomDefinition::ApplyDarknessToRoom(float darkness) {
  Darkness.SetValue(darkness);
  DarkenWallsFloorsAndFixedParts(darkness);
}

void RoomDefinition::DarkenWallsFloorsAndFixedParts(float darkness) {
  for (const StructuralParts& parts : {WallParts(), FloorParts()}) {
    for (const auto& part : parts) SetDarknessBelow(part->Renderer().Self(), darkness);
  }
  for (const StructuralPiece& piece : StructuralPieces) {
    if (piece.SceneObject) SetDarknessBelow(*piece.SceneObject, darkness);
    for (const MaterialRef& material : piece.Materials) {
      if (material) material->darkness = darkness;
    }
  }
}

}  // namespace Vantorel::Museum
