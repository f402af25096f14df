/*
 * Moves the faces of a finished object to a random free place on one kind of surface. Random
 * places are tried until one lies in a cluster, keeps clear of earlier clutter and passes the
 * PlaceFinder's checks. Each success is remembered in occupied_, so the order in which objects are
 * placed affects where later ones fit.
 */
#include "scenes/ClutterPlacer.h"

#include <glm/gtc/matrix_transform.hpp>

namespace ContentBuilder {

namespace {

constexpr int attempts = 600;

// Half the larger side along the surface: an object 0.4 wide, 1 high and 0.2 deep gets 0.2 when
// standing, but 0.5 on a wall.
float RadiusOf(vec3 objectSize, SupportingSurface supportingSurface) {
  return std::max(objectSize.x, supportingSurface == SupportingSurface::Wall ? objectSize.y : objectSize.z) /
         2;
}

// Decides at random whether clutter can be at this point. The chance depends on the place, so that clutter
// forms clusters with free space between them.
bool IsInRandomCluster(vec3 point, RandomNumbers& random) {
  // Noise below 0.15 always fails and above 0.75 always passes; between them chance decides, which
  // blurs the edges of the clusters.
  return Noise(vec2(point.x, point.z + point.y * 3) * 1.7f) > random.Between(0.15f, 0.75f);
}

void Transform(std::span<Face> faces, const glm::mat4& transform) {
  for (Face& face : faces) {
    for (Corner& corner : face.corners) {
      corner.position = transform * vec4(corner.position, 1);
      // The 0 keeps the translation out of the normals. They also keep their length, as long as
      // the transform only moves and turns.
      corner.normal = transform * vec4(corner.normal, 0);
    }
  }
}

}  // namespace

// If no place is found, the faces and occupied_ stay unchanged.
bool ClutterPlacer::MoveToFreePlace(std::span<Face> facesOfObject, RandomNumbers& random) {
  const auto [low, high] = BoundsOf(facesOfObject);
  const vec3 size = high - low, middle = (low + high) / 2.f;
  const auto place = FindFreePlace(size, random);
  if (!place) return false;
  const bool hangsOnWall = supportingSurface_ == SupportingSurface::Wall;
  // The bottom is at height 0 of the object's own coordinates, not at low.y, so parts below 0 end
  // up below the surface.
  const vec3 middleOfBack(middle.x, middle.y, low.z), middleOfBottom(middle.x, 0, middle.z);
  const vec3 touchingPoint = hangsOnWall ? middleOfBack : middleOfBottom;
  // Turns the object's +z side towards the room: a normal of (1, 0, 0) gives a quarter turn.
  const float angleOfWall = std::atan2(place->normal.x, place->normal.z);
  const float turnRadians = hangsOnWall ? angleOfWall : random.Between(-0.5f, 0.5f);
  const glm::mat4 movedToPlace = glm::translate(glm::mat4(1), place->point);
  const glm::mat4 movedAndTurned = glm::rotate(movedToPlace, turnRadians, {0, 1, 0});
  // The rightmost step applies first: the touching point goes to the origin, so that the object
  // turns about it and then moves to its place.
  Transform(facesOfObject, glm::translate(movedAndTurned, -touchingPoint));
  occupied_.push_back({place->point, RadiusOf(size, supportingSurface_)});
  return true;
}

std::optional<PlaceInRoom> ClutterPlacer::FindFreePlace(vec3 objectSize, RandomNumbers& random) const {
  for (int attempt = 0; attempt < attempts; ++attempt) {
    const auto place = supportingSurface_ == SupportingSurface::Wall
                           ? placeFinder_.FindPlaceOnWall(random)
                           : placeFinder_.FindPlaceForStandingObject(random);
    // A place on another kind of surface also uses up an attempt.
    if (!place || place->supportingSurface != supportingSurface_) continue;
    if (IsInRandomCluster(place->point, random) && HasSpaceAt(*place, objectSize)) return place;
  }
  return {};
}

bool ClutterPlacer::HasSpaceAt(const PlaceInRoom& place, vec3 objectSize) const {
  const float radius = RadiusOf(objectSize, supportingSurface_);
  const auto wouldTouch = [&](const OccupiedSphere& other) {
    return glm::distance(other.centre, place.point) < other.radius + radius;
  };
  if (std::ranges::any_of(occupied_, wouldTouch)) return false;
  if (supportingSurface_ != SupportingSurface::Wall)
    return placeFinder_.CanObjectStand(place.point, objectSize);
  return placeFinder_.CanHoldNail(place) && placeFinder_.CanObjectHang(place, vec2(objectSize));
}

}  // namespace ContentBuilder
