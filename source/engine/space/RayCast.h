#pragma once

#include "engine/space/Colliders.h"

namespace Engine {

struct RayHit {
  Collider* collider;
  float distance;
  Vec3 point;
};

// The colliders on those layers that a ray meets within a distance, nearest first. It passes through
// triggers, and out of a box or sphere in which it begins.
std::vector<RayHit> CastRayThrough(const Ray& ray, float maxDistance, LayerMask layers = kAllLayers);
// The first of them.
std::optional<RayHit> CastRay(const Ray& ray, float maxDistance, LayerMask layers = kAllLayers);

}  // namespace Engine
