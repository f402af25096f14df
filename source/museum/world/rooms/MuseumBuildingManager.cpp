/*
 * Keeps the list of rooms and passes requests from the save and the hidden-object game on to the
 * right one. OnCreate supplies the default materials, sets up each room and only then connects the
 * callbacks, so that requests find the rooms registered. The save addresses rooms by text id,
 * which is searched for in the list, while the game uses the enum id, which has its own lookup
 * table. Finished rooms take a separate path: they wait in a queue until ConsumeFinishQueue hands
 * them to the game.
 */
#include "museum/world/rooms/MuseumBuildingManager.h"

#include <fmt/ranges.h>

#include "engine/space/Light.h"
#include "engine/space/RayCast.h"
#include "game-bridge/RenovationGameApi.h"
#include "museum/data/save/Progression.h"
#include "museum/data/save/SaveSections.h"

namespace Vantorel::Museum {

using namespace Engine;
using RenovationGame::RenovationGameApi;

namespace {

constexpr float kMaxRayDistance = 200, kMaxFloorDistance = 50;
constexpr size_t kMaxHits = 10;
constexpr float kMinTweenSeconds = 0.01f;

// Collects components in the order of the hits, without sorting them. The limit counts colliders
// and not results: if only three of the first ten have a T, three are returned, and a T on the
// eleventh is ignored. The component must be on the collider's own node, because parents aren't
// searched.
template <class T>
std::vector<T*> FindAlongRay(const Ray& ray, LayerMask layers) {
  std::vector<T*> found;
  const std::vector<RayHit> hits = CastRayForAllHits(ray, kMaxRayDistance, layers);
  for (size_t i = 0; i < std::min(hits.size(), kMaxHits); ++i) {
    if (auto* component = hits[i].collider->Self().Get<T>()) found.push_back(component);
  }
  return found;
}

}  // namespace

void MuseumBuildingManager::OnCreate() {
  // The defaults must be there before AddRoom, because each room's Setup receives this object. A
  // material that is already set is kept.
  if (!DefaultWallMaterial) DefaultWallMaterial = MeshMaterial::Load("museum/wall");
  if (!DefaultWallTopMaterial) DefaultWallTopMaterial = MeshMaterial::Load("museum/wall-top");
  if (!DefaultFloorMaterial) DefaultFloorMaterial = MeshMaterial::Load("museum/floor");
  for (const auto& room : AllRooms()) AddRoom(*room);
  RegisterCallbacksForHiddenObjectGame();
  SubscribeToSaveEvents();
}

const MuseumBuildingManager::RoomList& MuseumBuildingManager::AllRooms() {
  std::erase(Rooms, nullptr);
  // The search runs only while the list is empty, so a list that was filled by hand is never
  // extended with other rooms from the scene.
  if (Rooms.empty()) {
    std::vector<RoomDefinition*> below;
    Self().GetAllInChildren(below);
    Rooms.assign(below.begin(), below.end());
  }
  return Rooms;
}

MuseumBuildingManager::RoomList MuseumBuildingManager::UnlockedRooms() const {
  RoomList rooms = Rooms;
  std::erase_if(rooms, [](const auto& room) { return !room || !room->Unlocked; });
  return rooms;
}

MuseumBuildingManager::RoomList MuseumBuildingManager::LockedRooms() const {
  RoomList rooms = Rooms;
  std::erase_if(rooms, [](const auto& room) { return !room || room->Unlocked; });
  return rooms;
}

// If two rooms have the same enum id, the first one keeps it and the second is reported. The
// second is still set up and can queue its finish event, but GetRoom doesn't return it.
void MuseumBuildingManager::AddRoom(RoomDefinition& room) {
  room.Setup(*this);
  room.FinishEventDue.Subscribe(*this, &MuseumBuildingManager::QueueRoomFinishEvent);
  if (const RoomDefinition* earlier = GetRoom(room.E_RoomID)) {
    return ReportError("Duplicate room ID {0} found in {1} and {2}", EnumText(room.E_RoomID),
                       room.Self().name, earlier->Self().name);
  }
  // Rooms with INVALID stay out of the table, so several of them can exist without an error. They
  // can still be found by their text id.
  if (room.E_RoomID != RoomID::INVALID) roomLookup_[room.E_RoomID] = room;
}

void MuseumBuildingManager::RegisterCallbacksForHiddenObjectGame() {
  auto& bridge = RenovationGameApi::Metagame();
  // The bridge keeps these two functions, so they check a Ref instead of relying on `this`.
  // Without a manager, the answer is false.
  const Ref self(*this);
  bridge.SetRoomUnlockedFunc([self](RoomID id) { return self && self->IsRoomUnlocked(id); });
  bridge.SetRoomFinishedFunc([self](RoomID id) { return self && self->IsRoomFinished(id); });
  bridge.MarkRoomFinishedRequested.Subscribe(*this, [this](RoomID id) {
    if (RoomDefinition* room = GetRoom(id)) room->MarkRoomFinished(true, /*triggerEvent=*/true);
  });
}

void MuseumBuildingManager::SubscribeToSaveEvents() {
  auto& sections = SaveSections::Current();
  sections.Writing.Subscribe(*this, [this](SaveFile&) {
    // Copies the state of each room into the progression when a save is being written, so that
    // changes such as a new darkness are included.
    for (const auto& room : Rooms) Progression::UpdateRoom(room->State());
  });
  sections.RoomUnlocked.Subscribe(*this, [this](const std::string& id) { UnlockRoom(id); });
  sections.RoomFinished.Subscribe(*this, [this](const std::string& id) { MarkRoomFinished(id); });
  sections.RoomDarkness.Subscribe(
      *this, [this](const std::string& id, float darkness) { SetRoomDarkness(id, darkness); });
  sections.NightMode.Subscribe(*this, [this] { SetNightMode(true); });
}

RoomDefinition* MuseumBuildingManager::GetRoomById(std::string_view roomId) const {
  const auto found =
      std::ranges::find_if(Rooms, [&](const auto& room) { return room && room->RoomId == roomId; });
  return found == Rooms.end() ? nullptr : found->Get();
}

RoomDefinition* MuseumBuildingManager::GetRoom(RoomID roomId) const {
  const auto found = roomLookup_.find(roomId);
  return found == roomLookup_.end() ? nullptr : found->second.Get();
}

RoomDefinition* MuseumBuildingManager::GetRoomFromPoint(Vec3 point) const {
  // The ray starts a little above the point, so that a point exactly on the floor still hits it.
  // The collider may be on a node below the room, which is why the parents are searched.
  const auto hit = CastRay({point + kUp, -kUp}, kMaxFloorDistance, FloorLayers);
  return hit ? hit->collider->Self().GetInParents<RoomDefinition>() : nullptr;
}

bool MuseumBuildingManager::IsRoomUnlocked(std::string_view roomId) const {
  const RoomDefinition* room = GetRoomById(roomId);
  return room && room->Unlocked;
}

bool MuseumBuildingManager::IsRoomUnlocked(RoomID roomId) const {
  const RoomDefinition* room = GetRoom(roomId);
  return room && room->Unlocked;
}

bool MuseumBuildingManager::IsRoomFinished(RoomID roomId) const {
  const RoomDefinition* room = GetRoom(roomId);
  return room && room->Finished();
}

// The result tells whether the room is unlocked now, not whether this call did it. A room that was
// already unlocked also gives true, but isn't unlocked or recorded again.
bool MuseumBuildingManager::UnlockRoom(std::string_view roomId) {
  RoomDefinition* room = GetRoomById(roomId);
  if (!room) return false;
  if (room->Unlocked) return true;
  room->Unlock();
  Progression::UpdateRoom(room->State());
  return true;
}

void MuseumBuildingManager::SetRoomDarkness(std::string_view roomId, float darkness, float duration) {
  RoomDefinition* room = GetRoomById(roomId);
  if (!room) return;
  // A duration of 0.005 sets the value directly, while exactly 0.01 already starts a tween.
  duration < kMinTweenSeconds ? room->SetSceneDarkness(darkness) : room->TweenToDarkness(darkness, duration);
}

void MuseumBuildingManager::MarkRoomFinished(std::string_view roomId) {
  // Uses no event, unlike the request from the game above, so restoring a save doesn't announce
  // old rooms as newly finished.
  if (RoomDefinition* room = GetRoomById(roomId)) room->MarkRoomFinished(true, /*triggerEvent=*/false);
}

void MuseumBuildingManager::SetDefaultRoomStates() {
  for (const auto& room : Rooms) room->SetSceneDarkness(room->DefaultDarkness);
}

void MuseumBuildingManager::SetNightMode(bool isNight) {
  // The light is found by its node's name. If that node is renamed or has no Light, this function
  // does nothing.
  const Node* node = Self().FindDeep("Main Light");
  if (auto* light = node ? node->Get<Light>() : nullptr)
    light->mode = isNight ? Light::Mode::PerVertex : Light::Mode::Automatic;
}

// Each room is in the queue at most once. A second, different room is still added, but it is
// reported as an error, because the first one should have been consumed by then.
void MuseumBuildingManager::QueueRoomFinishEvent(RoomID roomId) {
  if (!AddOnce(finishQueue_, roomId))
    return ReportWarning("{0} room finish already in queue", EnumText(roomId));
  LogErrorIfSeveralRoomsAreFinished();
}

void MuseumBuildingManager::ConsumeFinishQueue() {
  LogErrorIfSeveralRoomsAreFinished();
  // The queue is emptied before the first call to FinishRoom. If such a call queues another room,
  // that room goes into the new queue and doesn't disturb this loop.
  for (const RoomID id : std::exchange(finishQueue_, {})) RenovationGameApi::Metagame().FinishRoom(id);
}

void MuseumBuildingManager::LogErrorIfSeveralRoomsAreFinished() const {
  if (finishQueue_.size() < 2) return;
  std::vector<std::string> names;
  for (const RoomID id : finishQueue_) names.emplace_back(EnumText(id));
  ReportError("Multiple rooms in finish queue. Previous room was not consumed.\n{}", fmt::join(names, ", "));
}

ObjectPlacement* MuseumBuildingManager::TryGetObjectWithRay(const Ray& ray, LayerMask layers) const {
  const auto hit = CastRay(ray, kMaxRayDistance, layers);
  // Only the first collider is examined. If it has no ObjectPlacement, the result is null, even if
  // furniture stands behind it.
  return hit ? hit->collider->Self().Get<ObjectPlacement>() : nullptr;
}

std::vector<ObjectPlacement*> MuseumBuildingManager::TryGetObjectsWithRay(const Ray& ray,
                                                                          LayerMask layers) const {
  return FindAlongRay<ObjectPlacement>(ray, layers);
}

std::vector<Modelling::StructuralPart*> MuseumBuildingManager::TryGetStructuralPartsWithRay(
    const Ray& ray, LayerMask layers) const {
  return FindAlongRay<Modelling::StructuralPart>(ray, layers);
}

}  // namespace Vantorel::Museum
