/*
 * Turns mesh bounds into a box collider of exactly that size, and derives a fixed navigation
 * obstacle from the same bounds unless the placement is walkable.
 */
#include "museum/world/furnishing/FloorSpace.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/space/Colliders.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kNavBox = 0, kNavCapsule = 1;
constexpr float kBoxSlack = 0.15f, kSmallestObstacle = 0.01f;

void AddObstacle(SpaceNode& node, const PlacementDefinition& placement, const Box& bounds) {
  const Vec2 scale = placement.NavScale;
  Vec3 size = bounds.Size();
  if (placement.NavShape == kNavBox) {
    // A width of 1.15 becomes 1, and a NavScale.x of 0.5 then makes it 0.5. A scale of (0, 0)
    // leaves the size alone, but a single 0 shrinks that side to 0, so no obstacle is added.
    size -= Vec3(kBoxSlack, 0, kBoxSlack);
    if (scale != Vec2(0)) size *= Vec3(scale.x, 1, scale.y);
    if (std::min({size.x, size.y, size.z}) < kSmallestObstacle) return;
  }

  auto& obstacle = node.Add<NavObstacle>();
  obstacle.centre = bounds.Centre();
  obstacle.size = size;
  obstacle.isFixed = true;
  if (placement.NavShape != kNavCapsule) return;
  obstacle.shape = ObstacleShape::Capsule;
  // Only NavScale.x matters here: a floor size of 2 by 1 with a scale of 0.5 gives a radius of
  // 0.5.
  obstacle.radius = std::max(size.x, size.z) / 2 * (scale.x > 0 ? scale.x : 1);
}

}  // namespace

void TakeFloorSpace(SpaceNode& node, const PlacementDefinition& placement,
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
