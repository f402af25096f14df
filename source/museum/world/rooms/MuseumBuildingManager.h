#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Vantorel::Museum {

// Manages all rooms of the museum. It finds them by id and by position, tells the hidden-object game about
// them, and writes and restores their part of the save.
class MuseumBuildingManager : public Engine::Component,
                              public SurfaceMaterials,
                              public Engine::Single<MuseumBuildingManager> {
 public:
  using RoomList = std::vector<Engine::Ref<RoomDefinition>>;

  static MuseumBuildingManager* Current() { return Instance(); }

  RoomList Rooms;  // by default all rooms below this node
  Engine::LayerMask FloorLayers = Engine::MaskOf(RoomSurfaces::kFloorLayer);
  Engine::LayerMask FurnitureLayers = Engine::MaskOf(ObjectPlacement::kLayer);
  FIELDS_OF(SurfaceMaterials, Rooms, FloorLayers, FurnitureLayers)

  // Can be called before this component's OnCreate.
  const RoomList& AllRooms();

  // If there is no such room, the functions below return null or false, and change nothing.
  RoomDefinition* GetRoomById(std::string_view roomId) const;
  RoomDefinition* GetRoom(RoomID roomId) const;
  // Returns the room whose floor is under the point.
  RoomDefinition* GetRoomFromPoint(Engine::Vec3 point) const;
  bool IsRoomUnlocked(std::string_view roomId) const;
  bool IsRoomUnlocked(RoomID roomId) const;
  bool IsRoomFinished(RoomID roomId) const;

  // Unlocks a room without changing its darkness.
  bool UnlockRoom(std::string_view roomId);
  // Changes the darkness at once if `duration` is less than 0.01 seconds.
  void SetRoomDarkness(std::string_view roomId, float darkness, float duration = 0);
  // Marks a room as finished without a celebration.
  void MarkRoomFinished(std::string_view roomId);
  // Sets the darkness that each room has at the beginning of the game. Called before the save is loaded.
  void SetDefaultRoomStates();
  // At night, the light "Main Light" is computed only for each vertex instead of for each pixel. The rooms
  // don't get darker, so the caller must darken them.
  void SetNightMode(bool isNight);

  // A finished room is queued until the current task has ended. ConsumeFinishQueue then reports it to the
  // hidden-object game.
  void QueueRoomFinishEvent(RoomID roomId);
  void ConsumeFinishQueue();

  // These functions look at the first ten colliders that the ray hits, and return the nearest one first.
  std::vector<ObjectPlacement*> TryGetObjectsWithRay(const Engine::Ray& ray, Engine::LayerMask layers) const;
  std::vector<Modelling::StructuralPart*> TryGetStructuralPartsWithRay(const Engine::Ray& ray,
                                                                       Engine::LayerMask layers) const;

  // Spare: not called in this repository, but code outside it may use these functions.
  RoomList UnlockedRooms() const;
  RoomList LockedRooms() const;
  // Returns the furniture that the ray hits first, or null.
  ObjectPlacement* TryGetObjectWithRay(const Engine::Ray& ray, Engine::LayerMask layers) const;

 private:
  void OnCreate() override;
  void AddRoom(RoomDefinition& room);
  void RegisterCallbacksForHiddenObjectGame();
  void SubscribeToSaveEvents();
  void LogErrorIfSeveralRoomsAreFinished() const;

  std::map<RoomID, Engine::Ref<RoomDefinition>> roomLookup_;
  std::vector<RoomID> finishQueue_;
};

}  // namespace Vantorel::Museum
