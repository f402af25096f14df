#pragma once

#include "museum/world/furnishing/ObjectPlacement.h"
#include "museum/world/rooms/RoomDefinition.h"

namespace Vantorel::Museum {

// All the rooms: finds them by id and by place, answers the bridge's questions about them, and keeps their
// section of the save.
class MuseumBuildingManager : public Engine::Component,
                              public SurfaceMaterials,
                              public Engine::Single<MuseumBuildingManager> {
 public:
  using RoomList = std::vector<Engine::Ref<RoomDefinition>>;

  static MuseumBuildingManager* Current() { return Instance(); }

  RoomList Rooms;  // by default all that lie below its node
  Engine::LayerMask FloorLayers = Engine::MaskOf(RoomSurfaces::kFloorLayer);
  Engine::LayerMask FurnitureLayers = Engine::MaskOf(ObjectPlacement::kLayer);
  FIELDS_OF(SurfaceMaterials, Rooms, FloorLayers, FurnitureLayers)

  // For those who may be created before this is.
  const RoomList& AllRooms();

  // What asks for a room that there is not gets none or false, and changes nothing.
  RoomDefinition* GetRoomById(std::string_view roomId) const;
  RoomDefinition* GetRoom(RoomID roomId) const;
  // The one whose floor is under the point.
  RoomDefinition* GetRoomFromPoint(Engine::Vec3 point) const;
  bool IsRoomUnlocked(std::string_view roomId) const;
  bool IsRoomUnlocked(RoomID roomId) const;
  bool IsRoomFinished(RoomID roomId) const;

  // It stays as dark as it is.
  bool UnlockRoom(std::string_view roomId);
  // At once for a duration of less than 0.01 seconds.
  void SetRoomDarkness(std::string_view roomId, float darkness, float duration = 0);
  // Without a celebration.
  void MarkRoomFinished(std::string_view roomId);
  // For the launch, before the save is loaded.
  void SetDefaultRoomStates();
  // At night the node "Main Light" lights only vertices; whoever brings the night on darkens the rooms.
  void SetNightMode(bool isNight);

  // The bridge hears of a finished room only when its task has been played to the end.
  void QueueRoomFinishEvent(RoomID roomId);
  void ConsumeFinishQueue();

  std::vector<ObjectPlacement*> TryGetObjectsWithRay(const Engine::Ray& ray, Engine::LayerMask layers) const;
  std::vector<Modelling::StructuralPart*> TryGetStructuralPartsWithRay(const Engine::Ray& ray,
                                                                       Engine::LayerMask layers) const;

  // Spare: nothing calls these at present.
  RoomList UnlockedRooms() const;
  RoomList LockedRooms() const;
  // Of what the ray meets first, or of its first ten hits, nearest first.
  ObjectPlacement* TryGetObjectWithRay(const Engine::Ray& ray, Engine::LayerMask layers) const;

 private:
  void OnCreate() override;
  void AddRoom(RoomDefinition& room);
  void JoinBridge();
  void JoinSave();
  void ReportCrowdedFinishQueue() const;

  std::map<RoomID, Engine::Ref<RoomDefinition>> roomLookup_;
  std::vector<RoomID> finishQueue_;
};

}  // namespace Vantorel::Museum
