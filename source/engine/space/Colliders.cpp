/*
 * Tests colliders against rays and spheres. The base class moves the ray or the sphere's centre
 * into the node's local units, where the box needs no rotation, and the derived classes supply
 * that box or a finer ray test. SphereCollider compares in world coordinates instead.
 */
#include "engine/space/Colliders.h"

#include "engine/space/MeshRenderer.h"

namespace Engine {

// The ray is transformed to local coordinates. Its direction isn't normalized afterwards, so distances along
// the ray are the same as in world coordinates.
std::optional<float> Collider::DistanceAlong(const Ray& ray) const {
  const Box bounds = Bounds();
  // The bounding box rules out most misses before the transform is inverted. A ray that starts
  // inside the box goes on to the exact test, whatever DistanceTo returns for it.
  if (!bounds.Contains(ray.origin) && !ray.DistanceTo(bounds)) return std::nullopt;
  const auto toLocal = Self().WorldToLocal();
  return toLocal ? DistanceAlongLocalRay(ray.Transformed(*toLocal)) : std::nullopt;
}

bool Collider::Touches(const Sphere& sphere) const {
  const auto toLocal = Self().WorldToLocal();
  if (!toLocal) return false;
  const Vec3 closest = LocalBounds().ClosestPoint(TransformPoint(*toLocal, sphere.centre));
  // The closest point goes back to world coordinates, because the radius of the sphere is in world
  // units.
  return glm::distance(TransformPoint(Self().ToWorld(), closest), sphere.centre) <= sphere.radius;
}

void Collider::OnDisable() {
  // The base class takes the collider out of Running(), so this call has to stay.
  ListedComponent::OnDisable();
  inside_.clear();
}

MeshRef Collider::FindRendererMesh() const {
  const auto* renderer = Self().Get<MeshRenderer>();
  return renderer ? renderer->mesh : nullptr;
}

void BoxCollider::OnCreate() {
  // Only a size of zero on all three axes counts as not set. A flat box such as (1, 0, 1) is kept.
  if (size == Vec3(0)) FitToMesh();
}

void BoxCollider::FitToMesh() {
  const MeshRef mesh = FindRendererMesh();
  // Without a mesh, the centre stays as it is and only the size changes.
  if (mesh) centre = mesh->Bounds().Centre();
  size = mesh ? mesh->Bounds().Size() : Vec3(1);
}

Sphere SphereCollider::WorldSphere() const {
  // Mirrored nodes have negative scales, which mustn't shrink the radius: a radius of 0.5 with the
  // scale (1, -3, 2) becomes 1.5.
  const Vec3 scale = glm::abs(Self().WorldScale());
  return {TransformPoint(Self().ToWorld(), centre), radius * std::max({scale.x, scale.y, scale.z})};
}

bool SphereCollider::Touches(const Sphere& sphere) const {
  const Sphere own = WorldSphere();
  return glm::distance(own.centre, sphere.centre) <= own.radius + sphere.radius;
}

void MeshCollider::OnCreate() {
  if (!mesh) mesh = FindRendererMesh();
}

std::optional<float> MeshCollider::DistanceAlongLocalRay(const Ray& ray) const {
  return mesh ? DistanceToMesh(ray, mesh->Shape()) : std::nullopt;
}

std::optional<float> DistanceToMesh(const Ray& ray, const MeshShape& shape) {
  const auto& at = shape.positions;
  std::optional<float> nearest;
  for (const auto& indices : shape.submeshes) {
    // Three indices in a row form a triangle, so their number has to be a multiple of 3.
    for (size_t i = 0; i < indices.size(); i += 3) {
      const auto distance = ray.DistanceToTriangle(at[indices[i]], at[indices[i + 1]], at[indices[i + 2]]);
      if (distance && (!nearest || *distance < *nearest)) nearest = distance;
    }
  }
  return nearest;
}

}  // namespace Engine
