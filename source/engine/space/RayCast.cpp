/*
 * Tests the running colliders one by one and sorts the hits by distance; the query for a single
 * hit does the same full search and takes the first element.
 */
#include "engine/space/RayCast.h"

namespace Engine {

std::vector<RayHit> CastRayForAllHits(const Ray& ray, float maxDistance, LayerMask layers) {
  // The distances are measured along this normalized direction, so the length of the caller's
  // direction doesn't affect them.
  const Ray unit{ray.origin, DirectionOf(ray.direction)};
  std::vector<RayHit> hits;
  for (Collider* collider : Collider::Running()) {
    if (!collider->IsAlive() || collider->isTrigger || !collider->Self().IsIn(layers)) continue;
    const auto distance = collider->DistanceAlong(unit);
    if (distance && *distance <= maxDistance) hits.push_back({collider, *distance, unit.At(*distance)});
  }
  // Hits at equal distances keep the order of Collider::Running().
  std::ranges::stable_sort(hits, {}, &RayHit::distance);
  return hits;
}

std::optional<RayHit> CastRay(const Ray& ray, float maxDistance, LayerMask layers) {
  const std::vector<RayHit> hits = CastRayForAllHits(ray, maxDistance, layers);
  return hits.empty() ? std::nullopt : std::optional(hits.front());
}

}  // namespace Engine
