#pragma once

#include "engine/space/Colliders.h"

namespace Engine {

struct RayHit {
  Collider* collider;
  float distance;
  Vec3 point;
};

// Returns the colliders on these layers that a ray hits within the distance, nearest first. Triggers are
// ignored, and so are boxes and spheres in which the ray starts.
std::vector<RayHit> CastRayForAllHits(const Ray& ray, float maxDistance, LayerMask layers = kAllLayers);
// Returns only the nearest hit, or nullopt.
std::optional<RayHit> CastRay(const Ray& ray, float maxDistance, LayerMask layers = kAllLayers);

}  // namespace Engine
