#include "scenes/ClutterPlacer.h"

#include <glm/gtc/matrix_transform.hpp>

namespace ContentBuilder {

namespace {

constexpr int attempts = 600;

float RadiusOf(vec3 size, Ground ground) {
  return std::max(size.x, ground == Ground::Wall ? size.y : size.z) / 2;
}

// Decides at random whether clutter can be at this point. The chance depends on the place, so that clutter
// forms groups with free space between them.
bool IsInGroup(vec3 point, Dice& dice) {
  return Noise(vec2(point.x, point.z + point.y * 3) * 1.7f) > dice.Between(0.15f, 0.75f);
}

void Transform(std::span<Face> faces, const glm::mat4& transform) {
  for (Face& face : faces) {
    for (Corner& corner : face.corners) {
      corner.position = transform * vec4(corner.position, 1);
      corner.normal = transform * vec4(corner.normal, 0);
    }
  }
}

}  // namespace

ClutterPlacer::ClutterPlacer(const Room& room, Ground ground)
    : ground_(ground), tracer_(room), placeFinder_(room, tracer_) {}

bool ClutterPlacer::Place(std::span<Face> faces, Dice& dice) {
  const auto [low, high] = BoundsOf(faces);
  const vec3 size = high - low, middle = (low + high) / 2.f;
  const bool hangs = ground_ == Ground::Wall;
  for (int attempt = 0; attempt < attempts; ++attempt) {
    const auto site = hangs ? placeFinder_.FindWall(dice) : placeFinder_.FindSupport(dice);
    if (!site || site->ground != ground_ || !IsInGroup(site->point, dice) || !HasSpace(*site, size)) continue;
    const float turn = hangs ? std::atan2(site->normal.x, site->normal.z) : dice.Between(-0.5f, 0.5f);
    const vec3 anchor = hangs ? vec3(middle.x, middle.y, low.z) : vec3(middle.x, 0, middle.z);
    Transform(faces, glm::translate(glm::rotate(glm::translate(glm::mat4(1), site->point), turn, {0, 1, 0}),
                                    -anchor));
    occupied_.push_back({site->point, RadiusOf(size, ground_)});
    return true;
  }
  return false;
}

bool ClutterPlacer::HasSpace(const Site& site, vec3 size) const {
  const auto touches = [&](const OccupiedPlace& other) {
    return glm::distance(other.centre, site.point) < other.radius + RadiusOf(size, ground_);
  };
  if (std::ranges::any_of(occupied_, touches)) return false;
  if (ground_ != Ground::Wall) return placeFinder_.CanStand(site.point, size);
  return placeFinder_.CanHoldNail(site) && placeFinder_.CanHang(site, vec2(size));
}

}  // namespace ContentBuilder
