#include "scenes/PlaceFinder.h"

namespace ContentBuilder {

namespace {

// All lengths are in metres.
constexpr vec3 up(0, 1, 0), down = -up;
constexpr float largestFloorHeight = 0.08f, lowestPlaceOnWall = 0.3f;
constexpr float largestUnevennessOfWall = 0.015f;
// To check whether there is a wall behind an object, a ray starts at this distance in front of the place
// where the wall should be.
constexpr float wallSearchDistance = 0.15f;
// Distance from the foot of a leaning object to the surface on which it leans.
constexpr float distanceFromLeaningSurface = 0.06f;
// Objects on a narrower shelf would hardly be visible.
constexpr float smallestShelfDepth = 0.12f;

constexpr int testGridSize = 5;

// Returns one of 5 x 5 points in front of a wall, distributed over an object that hangs there. Row 0 is the
// lowest.
vec3 PointOfTestGrid(int column, int row, vec3 middleInFrontOfWall, vec3 acrossObject, float objectHeight) {
  constexpr int middleColumn = 2;
  // The middle of the rows 0 to 4 would be 2. The lower value moves the grid up, so that it also tests a
  // little of the wall above the object.
  constexpr float middleRow = 1.8f;
  constexpr float columnDistance = 0.24f;  // as a fraction of the object's width
  constexpr float rowDistance = 0.28f;     // as a fraction of the object's height
  return middleInFrontOfWall + acrossObject * ((column - middleColumn) * columnDistance) +
         up * (objectHeight * (row - middleRow) * rowDistance);
}

}  // namespace

vec3 PlaceFinder::RandomRayFromCamera(RandomNumbers& random) const {
  return room_.camera.ViewRayThroughPixel(
      vec2{random.Between(0, levelPictureSize.width), random.Between(0, levelPictureSize.height)});
}

bool PlaceFinder::CanPutObjectsOn(const std::optional<Hit>& surface) const {
  if (!surface) return false;
  const Material& material = room_.materials[surface->face->material];
  return !material.mustStayFreeOfObjects && !material.isCutOut && material.glow == 0;
}

bool PlaceFinder::IsLineFree(vec3 start, vec3 fromStartToEnd) const {
  return !rayTracer_.Trace(start, fromStartToEnd, 1);
}

bool PlaceFinder::IsOnHorizontalSurface(vec3 point) const {
  constexpr float lift = 0.05f, tolerance = 0.01f;
  const auto surface = rayTracer_.Trace(point + up * lift, down, 2 * lift);
  return CanPutObjectsOn(surface) && std::abs(surface->distance - lift) <= tolerance;
}

bool PlaceFinder::IsFlameBehind(vec3 positionOfObject) const {
  const auto behind = rayTracer_.Trace(positionOfObject + up * 0.35f, room_.camera.forward, 0.8f);
  if (!behind) return false;
  const Material& material = room_.materials[behind->face->material];
  return material.isCutOut && material.glow > 1;
}

// Returns a point in the air in front of a visible surface.
std::optional<vec3> PlaceFinder::RandomPointInFreeSpace(RandomNumbers& random) const {
  const vec3 viewVector = RandomRayFromCamera(random);
  const auto visibleSurface = rayTracer_.Trace(room_.camera.eye, viewVector);
  if (!visibleSurface) return {};
  // The square of a random number makes short distances more likely.
  const float rootOfDistance = random.Between(0.2f, 0.8f);
  const float distanceFromSurface = rootOfDistance * rootOfDistance;
  return room_.camera.eye + viewVector * (visibleSurface->distance - distanceFromSurface);
}

// Looks for a surface below a point in the air. In this way, it also finds high shelves and the floor behind
// furniture.
std::optional<PlaceInRoom> PlaceFinder::FindPlaceForStandingObject(RandomNumbers& random) const {
  constexpr float longestWayDown = 0.3f, leastUpwardNormal = 0.97f;
  const std::optional<vec3> pointInAir = RandomPointInFreeSpace(random);
  if (!pointInAir) return {};
  const auto surfaceBelow = rayTracer_.Trace(*pointInAir, down, longestWayDown);
  if (!CanPutObjectsOn(surfaceBelow)) return {};
  const vec3 normal = surfaceBelow->Normal(/*directionOfIncomingRay=*/down);
  const bool isSloping = normal.y < leastUpwardNormal;
  if (isSloping) return {};
  const vec3 point = *pointInAir - up * surfaceBelow->distance;
  const vec3 towardsBack = room_.camera.forward * (smallestShelfDepth / 2);
  const bool isDeepEnough =
      IsOnHorizontalSurface(point + towardsBack) && IsOnHorizontalSurface(point - towardsBack);
  if (!isDeepEnough || IsFlameBehind(point)) return {};
  const bool isOnFloor = point.y < largestFloorHeight;
  return PlaceInRoom{isOnFloor ? SupportingSurface::Floor : SupportingSurface::Furniture, point};
}

std::optional<PlaceInRoom> PlaceFinder::FindPlaceOnWall(RandomNumbers& random) const {
  const vec3 viewVector = RandomRayFromCamera(random);
  const auto surface = rayTracer_.Trace(room_.camera.eye, viewVector);
  if (!CanPutObjectsOn(surface)) return {};
  const vec3 normal = surface->Normal(viewVector), point = room_.camera.eye + viewVector * surface->distance;
  const bool isTilted = std::abs(normal.y) > 0.1f;
  const bool isSeenFromTheSide = glm::dot(normal, -glm::normalize(viewVector)) < 0.55f;
  if (isTilted || isSeenFromTheSide || point.y < lowestPlaceOnWall) return {};
  return PlaceInRoom{SupportingSurface::Wall, point, normal};
}

std::optional<PlaceInRoom> PlaceFinder::FindPlaceForLeaningObject(const PlaceInRoom& searchStart) const {
  constexpr float farthestMetres = 1, searchHeight = 0.12f;
  const vec3 towardsBack = room_.camera.forward;
  const auto surfaceBehind =
      rayTracer_.Trace(searchStart.point + up * searchHeight, towardsBack, farthestMetres);
  const bool canLeanOnSurface = CanPutObjectsOn(surfaceBehind);
  if (!canLeanOnSurface) return {};
  const vec3 normalOfSurface = surfaceBehind->Normal(towardsBack);
  const bool isSurfaceSeenFromTheSide = glm::dot(normalOfSurface, -towardsBack) < 0.8f;
  if (isSurfaceSeenFromTheSide) return {};
  const vec3 bottomMiddle =
      searchStart.point + towardsBack * (surfaceBehind->distance - distanceFromLeaningSurface);
  if (!IsOnHorizontalSurface(bottomMiddle)) return {};
  return PlaceInRoom{searchStart.supportingSurface, bottomMiddle, normalOfSurface};
}

bool PlaceFinder::CanObjectStand(vec3 bottomMiddle, vec3 objectSize) const {
  const vec3 middleToSide = room_.camera.Right() * (objectSize.x / 2);
  const vec3 middleToBack = room_.camera.forward * (objectSize.z / 2);
  const vec3 justAboveGround = bottomMiddle + up * 0.02f;
  const vec3 pointInUpperHalf = justAboveGround + up * (objectSize.y * 0.6f);
  return HasGroundBelowAndSpaceAbove(justAboveGround, middleToSide, middleToBack, objectSize.y) &&
         IsAreaFreeOfObjects(justAboveGround, middleToSide, middleToBack) &&
         IsAreaFreeOfObjects(pointInUpperHalf, middleToSide, middleToBack);
}

bool PlaceFinder::HasGroundBelowAndSpaceAbove(vec3 justAboveGround, vec3 middleToSide, vec3 middleToBack,
                                              float height) const {
  const vec3 fromMiddleToTestedPoints[] = {middleToSide * 0.7f,
                                           -middleToSide * 0.7f,
                                           middleToBack * 0.8f,
                                           -middleToBack * 0.8f,
                                           (middleToSide + middleToBack) * 0.6f,
                                           (middleToSide - middleToBack) * 0.6f,
                                           (middleToBack - middleToSide) * 0.6f,
                                           (middleToSide + middleToBack) * -0.6f};
  const vec3 downIntoGround = up * -0.035f;
  for (const vec3 fromMiddle : fromMiddleToTestedPoints) {
    const vec3 point = justAboveGround + fromMiddle;
    const bool hasGroundBelow = !IsLineFree(point, downIntoGround);
    if (!hasGroundBelow) return false;
    const bool hasSpaceAbove = IsLineFree(point, up * height);
    if (!hasSpaceAbove) return false;
  }
  return true;
}

bool PlaceFinder::IsAreaFreeOfObjects(vec3 middle, vec3 middleToSide, vec3 middleToBack) const {
  for (const vec3 toEdge : {middleToSide, middleToBack, (middleToSide + middleToBack) * 0.7f,
                            (middleToSide - middleToBack) * 0.7f}) {
    const vec3 edge = middle - toEdge, toOppositeEdge = toEdge * 2.f;
    if (!IsLineFree(edge, toOppositeEdge)) return false;
  }
  return true;
}

bool PlaceFinder::CanObjectLeanOnSurfaceBehind(vec3 bottomMiddle, vec2 objectSize) const {
  constexpr float thickness = 0.05f;
  const vec3 acrossObject = room_.camera.Right() * objectSize.x;
  for (const float heightFraction : {0.45f, 0.85f}) {
    for (const float widthFraction : {-0.25f, 0.f, 0.25f}) {
      const vec3 pointOnObject =
          bottomMiddle + acrossObject * widthFraction + up * (objectSize.y * heightFraction);
      const bool hasNothingToLeanOn =
          IsLineFree(pointOnObject, room_.camera.forward * (2 * distanceFromLeaningSurface));
      if (hasNothingToLeanOn) return false;
    }
  }
  return CanObjectStand(bottomMiddle, {objectSize, thickness});
}

bool PlaceFinder::CanHoldNail(const PlaceInRoom& placeOnWall) const {
  constexpr float lowestNail = 1, heightAboveFurniture = 2.05f, farthestFromCamera = 11;
  constexpr float widestDoorPost = 0.2f;
  const vec3 nail = placeOnWall.point, normal = placeOnWall.normal;
  if (nail.y < lowestNail || room_.camera.DepthOf(nail) > farthestFromCamera) return false;
  const vec3 besideDoorPost = glm::cross(up, normal) * widestDoorPost;
  const vec3 aboveFurniture = up * std::max(0.f, heightAboveFurniture - nail.y);
  return IsPointOnWall(nail + besideDoorPost, normal) && IsPointOnWall(nail - besideDoorPost, normal) &&
         IsPointOnWall(nail + aboveFurniture, normal);
}

// Returns whether a point on the plane of a wall is really part of the wall, and not in an opening or beyond
// the wall's edge. A thin frame on the wall also counts as wall.
bool PlaceFinder::IsPointOnWall(vec3 point, vec3 normalOfWall) const {
  constexpr float thickestFrame = 0.06f;
  const vec3 pointBeforeWall = point + normalOfWall * wallSearchDistance;
  const auto surface =
      rayTracer_.Trace(pointBeforeWall, -normalOfWall, wallSearchDistance + largestUnevennessOfWall);
  return CanPutObjectsOn(surface) && surface->distance > wallSearchDistance - thickestFrame;
}

bool PlaceFinder::CanObjectHang(const PlaceInRoom& placeOnWall, vec2 objectSize) const {
  // The free height that is needed above a hanging object, so that it doesn't hang inside a shelf.
  constexpr float headroom = 0.32f;
  const vec3 middleOfObject = placeOnWall.point + placeOnWall.normal * 0.08f;
  const bool hasHeadroom = IsLineFree(middleOfObject, up * (objectSize.y / 2 + headroom));
  return hasHeadroom && IsWallFlatBehindObject(placeOnWall, objectSize) &&
         HasSpaceInFrontOfWall(placeOnWall, objectSize);
}

bool PlaceFinder::HasSpaceInFrontOfWall(const PlaceInRoom& placeOnWall, vec2 objectSize) const {
  const vec3 middle = placeOnWall.point, normal = placeOnWall.normal;
  const vec3 acrossObject = glm::cross(up, normal) * objectSize.x;
  const vec3 fromBottomToTop = up * objectSize.y * 1.15f;
  for (const float widthFraction : {-0.4f, 0.f, 0.4f}) {
    const vec3 belowObject =
        middle + normal * 0.04f + acrossObject * widthFraction - up * objectSize.y * 0.55f;
    if (!IsLineFree(belowObject, fromBottomToTop)) return false;
  }
  return true;
}

// Tests a grid of points that are distributed over the object.
bool PlaceFinder::IsWallFlatBehindObject(const PlaceInRoom& placeOnWall, vec2 objectSize) const {
  const vec3 normal = placeOnWall.normal, acrossObject = glm::cross(up, normal) * objectSize.x;
  const vec3 middleInFrontOfWall = placeOnWall.point + normal * wallSearchDistance;
  for (int row = 0; row < testGridSize; ++row) {
    for (int column = 0; column < testGridSize; ++column) {
      const vec3 testPoint = PointOfTestGrid(column, row, middleInFrontOfWall, acrossObject, objectSize.y);
      if (!IsWallFlatBehindPoint(testPoint, normal)) return false;
    }
  }
  return true;
}

bool PlaceFinder::IsWallFlatBehindPoint(vec3 pointInFrontOfWall, vec3 normalOfWall) const {
  const auto wall =
      rayTracer_.Trace(pointInFrontOfWall, -normalOfWall, wallSearchDistance + largestUnevennessOfWall);
  return CanPutObjectsOn(wall) && wall->distance >= wallSearchDistance - largestUnevennessOfWall;
}

}  // namespace ContentBuilder
