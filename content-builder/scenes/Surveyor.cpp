/*
 * Finds places for objects by sending rays through a room. FindSupport and FindWall follow a
 * random ray from the camera, so they propose only places near something visible, and return
 * nothing if one attempt fails. CanStand and CanHang then test whether an object of a certain size
 * has support and free space there.
 */
#include "scenes/Surveyor.h"

namespace ContentBuilder {

namespace {

constexpr vec3 up(0, 1, 0);
constexpr float highestFloor = 0.08f, lowestNail = 0.3f;
constexpr float unevenness = 0.03f;  // of what still counts as one wall

}  // namespace

vec3 Surveyor::AnyGlance(Dice& dice) const {
  return room_.camera.Through(vec2{dice.Between(0, sceneSize.width), dice.Between(0, sceneSize.height)});
}

bool Surveyor::Carries(const std::optional<Hit>& hit) const {
  if (!hit) return false;
  const Material& material = room_.materials[hit->face->material];
  return !material.bare && !material.cut && material.glow == 0;
}

bool Surveyor::IsFree(vec3 from, vec3 way) const {
  // Distances are multiples of the vector `way`, so the limit 1 checks exactly its length.
  return !tracer_.Trace(from, way, 1);
}

// Dropping from the air before what is seen also finds high shelves, and the ground behind furniture.
std::optional<Site> Surveyor::FindSupport(Dice& dice) const {
  const vec3 step = AnyGlance(dice);
  const auto seen = tracer_.Trace(room_.camera.eye, step);
  if (!seen) return {};
  const float nearer = dice.Between(0.2f, 0.8f);
  // The square lies between 0.04 and 0.64, which favours places close to the visible surface.
  const vec3 air = room_.camera.eye + step * (seen->distance - nearer * nearer);
  const auto below = tracer_.Trace(air, -up, 0.3f);
  // A cosine of 0.97 allows a slope of about 14 degrees.
  if (!Carries(below) || below->Normal(-up).y < 0.97f) return {};
  const vec3 point = air - up * below->distance;
  return Site{point.y < highestFloor ? Ground::Floor : Ground::Top, point};
}

std::optional<Site> Surveyor::FindWall(Dice& dice) const {
  const vec3 step = AnyGlance(dice);
  const auto seen = tracer_.Trace(room_.camera.eye, step);
  if (!Carries(seen)) return {};
  const vec3 normal = seen->Normal(step), point = room_.camera.eye + step * seen->distance;
  // Rejects sloping surfaces, walls seen at a steep angle and points too close to the floor.
  if (std::abs(normal.y) > 0.1f || glm::dot(normal, -glm::normalize(step)) < 0.55f || point.y < lowestNail)
    return {};
  return Site{Ground::Wall, point, normal};
}

bool Surveyor::CanStand(vec3 foot, vec3 size) const {
  const vec3 side = room_.camera.Right() * (size.x / 2), back = room_.camera.forward * (size.z / 2);
  const vec3 low = foot + up * 0.02f;
  for (const vec3 offset : {side * 0.7f, -side * 0.7f, back * 0.8f, -back * 0.8f}) {
    // The first ray ends 0.015 below the foot and must hit something, or the object would stick
    // out over an edge. The second one checks the height above.
    if (IsFree(low + offset, up * -0.035f) || !IsFree(low + offset, up * size.y)) return false;
  }
  for (const vec3 from : {low, low + up * (size.y * 0.6f)}) {
    for (const vec3 way : {side, back, (side + back) * 0.7f, (side - back) * 0.7f}) {
      // Each ray crosses the whole base through its middle, just above the foot and at 60% of the
      // height.
      if (!IsFree(from - way, way * 2.f)) return false;
    }
  }
  return true;
}

bool Surveyor::CanHang(const Site& wall, vec2 size) const {
  constexpr float distance = 0.15f;
  const vec3 across = glm::cross(up, wall.normal) * size.x, before = wall.point + wall.normal * distance;
  for (int i = 0; i < 25; ++i) {
    // The 25 rays form a grid of 5 by 5, from -0.48 to 0.48 of the width.
    const vec3 from = before + across * ((i % 5 - 2) * 0.24f) + up * (size.y * (i / 5 - 1.8f) * 0.28f);
    const auto hit = tracer_.Trace(from, -wall.normal, distance + unevenness);
    // A hit before 0.12 means that something stands in front of the wall.
    if (!Carries(hit) || hit->distance < distance - unevenness) return false;
  }
  for (const float side : {-0.4f, 0.f, 0.4f}) {
    const vec3 foot = wall.point + wall.normal * 0.04f + across * side - up * size.y * 0.55f;
    // These upright rays close to the wall find thin objects that fit between the rays of the
    // grid.
    if (!IsFree(foot, up * size.y * 1.15f)) return false;
  }
  return true;
}

}  // namespace ContentBuilder
