#pragma once

#include "scenes/RandomNumbers.h"
#include "scenes/RayTracer.h"

namespace ContentBuilder {

// The part of the room on which an object stands or hangs.
enum class SupportingSurface { Floor, Furniture, Wall };

// A place where something might stand or hang.
struct PlaceInRoom {
  SupportingSurface supportingSurface = SupportingSurface::Furniture;
  vec3 point{}, normal{0, 1, 0};
};

// Finds random places in a room where objects can stand or hang, and checks whether an object fits there.
class PlaceFinder {
 public:
  PlaceFinder(const Room& room, const RayTracer& rayTracer) : room_(room), rayTracer_(rayTracer) {}

  // These functions check one random place in the view of the room's camera. They return nullopt if nothing
  // can stand or hang there.
  std::optional<PlaceInRoom> FindPlaceForStandingObject(RandomNumbers& random) const;
  std::optional<PlaceInRoom> FindPlaceOnWall(RandomNumbers& random) const;

  // Searches for an upright surface behind a place where objects can stand. Returns the place directly in
  // front of this surface, where an object can lean on it, or nullopt if there is none.
  std::optional<PlaceInRoom> FindPlaceForLeaningObject(const PlaceInRoom& searchStart) const;

  // Returns whether an object of this width, height and depth can stand here. `bottomMiddle` is the middle of
  // its lower side.
  bool CanObjectStand(vec3 bottomMiddle, vec3 objectSize) const;
  // Returns whether an object of this width and height can stand here and lean on the surface behind it.
  bool CanObjectLeanOnSurfaceBehind(vec3 bottomMiddle, vec2 objectSize) const;
  // Returns whether this is a good place for a nail: on a wall, and not on a door post or a cupboard. It must
  // be neither too low nor too far from the camera.
  bool CanHoldNail(const PlaceInRoom& placeOnWall) const;
  // Returns whether an object of this width and height can hang on a wall, with its middle at this place.
  bool CanObjectHang(const PlaceInRoom& placeOnWall, vec2 objectSize) const;

 private:
  vec3 RandomRayFromCamera(RandomNumbers& random) const;
  std::optional<vec3> RandomPointInFreeSpace(RandomNumbers& random) const;
  bool CanPutObjectsOn(const std::optional<Hit>& surface) const;
  bool IsLineFree(vec3 start, vec3 fromStartToEnd) const;
  // `middleToSide` and `middleToBack` lead from the middle of an object to its edges.
  bool HasGroundBelowAndSpaceAbove(vec3 justAboveGround, vec3 middleToSide, vec3 middleToBack,
                                   float height) const;
  bool IsAreaFreeOfObjects(vec3 middle, vec3 middleToSide, vec3 middleToBack) const;
  bool HasSpaceInFrontOfWall(const PlaceInRoom& placeOnWall, vec2 objectSize) const;
  bool IsOnHorizontalSurface(vec3 point) const;
  bool IsFlameBehind(vec3 positionOfObject) const;
  bool IsPointOnWall(vec3 point, vec3 normalOfWall) const;
  bool IsWallFlatBehindObject(const PlaceInRoom& placeOnWall, vec2 objectSize) const;
  bool IsWallFlatBehindPoint(vec3 pointInFrontOfWall, vec3 normalOfWall) const;

  const Room& room_;
  const RayTracer& rayTracer_;
};

}  // namespace ContentBuilder
