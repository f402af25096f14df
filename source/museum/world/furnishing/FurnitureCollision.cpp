/*
 * Rebuilds a node's collision from mesh bounds. The old components go first, so the setup can be
 * repeated on the same node. The collider then gets the full bounds, while the obstacle's shape
 * and size also depend on the design's navigation settings.
 */
#include "museum/world/furnishing/FurnitureCollision.h"

#include "engine/navigation/NavObstacle.h"
#include "engine/space/Colliders.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kNavBox = 0, kNavCapsule = 1;
constexpr float kBoxMargin = 0.15f, kMinObstacleSize = 0.01f;

void AddObstacle(SpaceNode& node, const PlacementDefinition& design, const Box& furniture) {
  const Vec2 scaleOnFloor = design.NavScale;
  Vec3 size = furniture.Size();
  if (design.NavShape == kNavBox) {
    // Furniture with a depth of 0.1 gets -0.05 here and fails the size check below, so it has a
    // collider but no obstacle.
    size -= Vec3(kBoxMargin, 0, kBoxMargin);
    const bool isScaled = scaleOnFloor != Vec2(0);
    if (isScaled) size *= Vec3(scaleOnFloor.x, 1, scaleOnFloor.y);
    const bool isTooSmall = std::min({size.x, size.y, size.z}) < kMinObstacleSize;
    if (isTooSmall) return;
  }

  // Shapes other than the box arrive here with the full size of the furniture, without margin or
  // minimum size.
  auto& obstacle = node.Add<NavObstacle>();
  obstacle.centre = furniture.Centre();
  obstacle.size = size;
  obstacle.isFixed = true;
  if (design.NavShape == kNavCapsule) {
    // A scale of 0 or less counts as 1, so the radius is then half of the longer side on the
    // floor.
    const float radiusScale = scaleOnFloor.x > 0 ? scaleOnFloor.x : 1;
    obstacle.shape = ObstacleShape::Capsule;
    obstacle.radius = std::max(size.x, size.z) / 2 * radiusScale;
  }
}

}  // namespace

void SetUpCollision(SpaceNode& node, const PlacementDefinition& design,
                    const std::optional<Box>& meshBounds) {
  if (auto* collider = node.Get<BoxCollider>()) collider->Destroy();
  if (auto* obstacle = node.Get<NavObstacle>()) obstacle->Destroy();
  if (!meshBounds) return;

  auto& collider = node.Add<BoxCollider>();
  collider.centre = meshBounds->Centre();
  collider.size = meshBounds->Size();
  if (!design.Walkable) AddObstacle(node, design, *meshBounds);
}

}  // namespace Vantorel::Museum
