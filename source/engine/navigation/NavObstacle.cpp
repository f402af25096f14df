/*
 * Registers a box or capsule as an obstacle in the world's Navigation and keeps it current.
 * UpdateObstacle compares the present settings with those last registered and, if they differ,
 * removes the old obstacle and adds a new one. `id_` has a value only while an obstacle is
 * registered.
 */
#include "engine/navigation/NavObstacle.h"

#include "engine/navigation/Navigation.h"
#include "engine/scene/World.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {

void NavObstacle::OnCreate() {
  if (size == Vec3(0)) {
    const auto* renderer = Self().Get<MeshRenderer>();
    const Box box = renderer && renderer->mesh ? renderer->mesh->Bounds() : Box::Around(centre, Vec3(1));
    centre = box.Centre();
    size = box.Size();
  }
  // This must follow the choice of the size, from which the default radius is derived.
  if (radius == 0) radius = std::max(size.x, size.z) / 2;
}

// OnLateFrame is called only once for a fixed obstacle. If the obstacle is disabled and later enabled again,
// this function adds it to the navigation mesh again.
void NavObstacle::OnEnable() {
  if (isFixed) UpdateObstacle();
}

void NavObstacle::OnLateFrame() {
  UpdateObstacle();
  if (isFixed) SpaceComponent::OnLateFrame();
}

void NavObstacle::UpdateObstacle() {
  const Settings now{Self().ToWorld(), centre, size, radius, shape};
  if (id_ && now == current_) return;
  OnDisable();
  id_ = Self().GetWorld().Get<Navigation>().AddObstacle(ToWorldObstacle());
  current_ = now;
}

void NavObstacle::OnDisable() {
  // Clearing `id_` makes a second call harmless and lets UpdateObstacle register unchanged
  // settings again.
  if (id_) Self().GetWorld().Get<Navigation>().RemoveObstacle(*std::exchange(id_, std::nullopt));
}

Obstacle NavObstacle::ToWorldObstacle() const {
  const Mat4& toWorld = Self().ToWorld();
  const Vec3 scale(glm::length(toWorld[0]), glm::length(toWorld[1]), glm::length(toWorld[2]));
  const Vec3 middle = TransformPoint(toWorld, centre);
  // With a radius of 0.5, a size.y of 2 and a scale of (1, 3, 2), the capsule is 6 high and its
  // radius is 1.
  if (shape == ObstacleShape::Capsule)
    return {.centre = middle, .size = size * scale * kUp, .radius = radius * std::max(scale.x, scale.z)};
  return {.centre = middle, .size = size * scale, .yaw = ToEuler(Self().WorldRotation()).y};
}

}  // namespace Engine
