/*
 * Gives a furniture node a box collider that fits its mesh and, unless the placement is walkable,
 * an obstacle for navigation. Each call destroys the previous pair first, so without mesh bounds
 * the node ends up with neither.
 */
#include "museum/world/furnishing/PlacementCollision.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/space/Colliders.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kNavBox = 0, kNavCapsule = 1;
constexpr float kBoxMargin = 0.15f, kMinObstacleSize = 0.01f;

void AddObstacle(SpaceNode& node, const PlacementDefinition& placement, const Box& bounds) {
  const Vec2 scale = placement.NavScale;
  Vec3 size = bounds.Size();
  if (placement.NavShape == kNavBox) {
    // The margin is the total for both sides. A width of 1.15 with a scale of 0.5 becomes (1.15 -
    // 0.15) * 0.5 = 0.5.
    size -= Vec3(kBoxMargin, 0, kBoxMargin);
    if (scale != Vec2(0)) size *= Vec3(scale.x, 1, scale.y);
    if (std::min({size.x, size.y, size.z}) < kMinObstacleSize) return;
  }

  auto& obstacle = node.Add<NavObstacle>();
  obstacle.centre = bounds.Centre();
  obstacle.size = size;
  obstacle.isFixed = true;
  if (placement.NavShape != kNavCapsule) return;
  obstacle.shape = ObstacleShape::Capsule;
  // A capsule ignores the margin and scale.y. An area of 2 by 1 with a scale.x of 0.5 gives a
  // radius of 0.5.
  obstacle.radius = std::max(size.x, size.z) / 2 * (scale.x > 0 ? scale.x : 1);
}

}  // namespace

void SetUpCollision(SpaceNode& node, const PlacementDefinition& placement,
                    const std::optional<Box>& meshBounds) {
  if (auto* collider = node.Get<BoxCollider>()) collider->Destroy();
  if (auto* obstacle = node.Get<NavObstacle>()) obstacle->Destroy();
  if (!meshBounds) return;

  auto& collider = node.Add<BoxCollider>();
  collider.centre = meshBounds->Centre();
  collider.size = meshBounds->Size();
  if (!placement.Walkable) AddObstacle(node, placement, *meshBounds);
}

}  // namespace Vantorel::Museum
