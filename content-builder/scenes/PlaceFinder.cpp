#include "scenes/PlaceFinder.h"

namespace ContentBuilder {

namespace {

constexpr vec3 up(0, 1, 0);
constexpr float highestFloor = 0.08f, lowestWallPlace = 0.3f;
constexpr float largestUnevenness = 0.015f;  // how uneven a wall can be, in metres
constexpr float distanceToRest = 0.06f;  // metres from the foot of a leaning thing to the surface behind it
// Smallest depth of a shelf in metres; things on a narrower one would hardly be visible.
constexpr float smallestShelfDepth = 0.12f;

}  // namespace

vec3 PlaceFinder::RandomViewRay(Dice& dice) const {
  return room_.camera.RayThrough(
      vec2{dice.Between(0, levelPictureSize.width), dice.Between(0, levelPictureSize.height)});
}

bool PlaceFinder::CanCarryThings(const std::optional<Hit>& hit) const {
  if (!hit) return false;
  const Material& material = room_.materials[hit->face->material];
  return !material.bare && !material.cut && material.glow == 0;
}

bool PlaceFinder::IsFree(vec3 from, vec3 offset) const {
  return !tracer_.Trace(from, offset, 1);
}

bool PlaceFinder::IsLevel(vec3 point) const {
  constexpr float lift = 0.05f;
  const auto below = tracer_.Trace(point + up * lift, -up, 2 * lift);
  return CanCarryThings(below) && std::abs(below->distance - lift) <= 0.01f;
}

bool PlaceFinder::IsInFrontOfFire(vec3 point) const {
  const auto behind = tracer_.Trace(point + up * 0.35f, room_.camera.forward, 0.8f);
  if (!behind) return false;
  const Material& material = room_.materials[behind->face->material];
  return material.cut && material.glow > 1;
}

// Chooses a point in the air in front of a visible surface, and looks for a support below it. In this way, it
// also finds high shelves and the floor behind furniture.
std::optional<Site> PlaceFinder::FindSupport(Dice& dice) const {
  const vec3 step = RandomViewRay(dice);
  const auto seen = tracer_.Trace(room_.camera.eye, step);
  if (!seen) return {};
  const float nearer = dice.Between(0.2f, 0.8f);
  const vec3 air = room_.camera.eye + step * (seen->distance - nearer * nearer);
  const auto below = tracer_.Trace(air, -up, 0.3f);
  if (!CanCarryThings(below) || below->Normal(-up).y < 0.97f) return {};
  const vec3 point = air - up * below->distance, toRim = room_.camera.forward * (smallestShelfDepth / 2);
  if (!IsLevel(point + toRim) || !IsLevel(point - toRim) || IsInFrontOfFire(point)) return {};
  return Site{point.y < highestFloor ? Ground::Floor : Ground::Top, point};
}

std::optional<Site> PlaceFinder::FindWall(Dice& dice) const {
  const vec3 step = RandomViewRay(dice);
  const auto seen = tracer_.Trace(room_.camera.eye, step);
  if (!CanCarryThings(seen)) return {};
  const vec3 normal = seen->Normal(step), point = room_.camera.eye + step * seen->distance;
  if (std::abs(normal.y) > 0.1f || glm::dot(normal, -glm::normalize(step)) < 0.55f ||
      point.y < lowestWallPlace)
    return {};
  return Site{Ground::Wall, point, normal};
}

std::optional<Site> PlaceFinder::FindLeaningPlace(const Site& support) const {
  constexpr float farthest = 1;
  const vec3 towardsBack = room_.camera.forward;
  const auto behind = tracer_.Trace(support.point + up * 0.12f, towardsBack, farthest);
  if (!CanCarryThings(behind)) return {};
  const vec3 normal = behind->Normal(towardsBack),
             foot = support.point + towardsBack * (behind->distance - distanceToRest);
  if (glm::dot(normal, -towardsBack) < 0.8f || !IsLevel(foot)) return {};
  return Site{support.ground, foot, normal};
}

bool PlaceFinder::CanStand(vec3 foot, vec3 size) const {
  const vec3 side = room_.camera.Right() * (size.x / 2), towardsBack = room_.camera.forward * (size.z / 2);
  const vec3 low = foot + up * 0.02f;
  for (const vec3 offset :
       {side * 0.7f, -side * 0.7f, towardsBack * 0.8f, -towardsBack * 0.8f, (side + towardsBack) * 0.6f,
        (side - towardsBack) * 0.6f, (towardsBack - side) * 0.6f, (side + towardsBack) * -0.6f}) {
    if (IsFree(low + offset, up * -0.035f) || !IsFree(low + offset, up * size.y)) return false;
  }
  for (const vec3 from : {low, low + up * (size.y * 0.6f)}) {
    for (const vec3 offset : {side, towardsBack, (side + towardsBack) * 0.7f, (side - towardsBack) * 0.7f}) {
      if (!IsFree(from - offset, offset * 2.f)) return false;
    }
  }
  return true;
}

bool PlaceFinder::CanLean(vec3 foot, vec2 size) const {
  const vec3 side = room_.camera.Right() * size.x;
  for (const float height : {0.45f, 0.85f}) {
    for (const float fraction : {-0.25f, 0.f, 0.25f}) {
      const vec3 from = foot + side * fraction + up * (size.y * height);
      if (IsFree(from, room_.camera.forward * (2 * distanceToRest))) return false;
    }
  }
  return CanStand(foot, {size, 0.05f});
}

bool PlaceFinder::CanHoldNail(const Site& wall) const {
  constexpr float lowestNail = 1, aboveFurniture = 2.05f, before = 0.15f, thickestFrame = 0.06f;
  constexpr float widestPost = 0.2f, farthest = 11;
  if (wall.point.y < lowestNail || room_.camera.DepthOf(wall.point) > farthest) return false;
  const vec3 along = glm::cross(up, wall.normal) * widestPost;
  const vec3 above = up * std::max(0.f, aboveFurniture - wall.point.y);
  return std::ranges::all_of(std::array{along, -along, above}, [&](vec3 offset) {
    const vec3 from = wall.point + offset + wall.normal * before;
    const auto hit = tracer_.Trace(from, -wall.normal, before + largestUnevenness);
    return CanCarryThings(hit) && hit->distance > before - thickestFrame;
  });
}

bool PlaceFinder::CanHang(const Site& wall, vec2 size) const {
  // `headroom` is the free height above a hanging thing, so that it doesn't hang inside a shelf.
  constexpr float distance = 0.15f, headroom = 0.32f;
  if (!IsFree(wall.point + wall.normal * 0.08f, up * (size.y / 2 + headroom))) return false;
  const vec3 across = glm::cross(up, wall.normal) * size.x, before = wall.point + wall.normal * distance;
  for (int i = 0; i < 25; ++i) {
    const vec3 from = before + across * ((i % 5 - 2) * 0.24f) + up * (size.y * (i / 5 - 1.8f) * 0.28f);
    const auto hit = tracer_.Trace(from, -wall.normal, distance + largestUnevenness);
    if (!CanCarryThings(hit) || hit->distance < distance - largestUnevenness) return false;
  }
  for (const float side : {-0.4f, 0.f, 0.4f}) {
    const vec3 foot = wall.point + wall.normal * 0.04f + across * side - up * size.y * 0.55f;
    if (!IsFree(foot, up * size.y * 1.15f)) return false;
  }
  return true;
}

}  // namespace ContentBuilder
