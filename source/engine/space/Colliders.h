#pragma once

#include "engine/render/Mesh.h"
#include "engine/space/ListedComponent.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// A shape that rays can hit (see RayCast.h), or a trigger, which reports spheres that enter and leave it.
// Colliders don't stop movements. Their positions and sizes are in the node's local units.
class Collider : public ListedComponent<Collider, SpaceComponent> {
 public:
  // If true, this collider is a trigger. Rays pass through it, and it raises these events for each
  // SphereCollider with setsOffTriggers that enters or leaves it, at the start of the next frame. A sphere
  // that is disabled or destroyed inside the trigger has also left it; after its destruction, the argument of
  // onExit is null. If the trigger itself is disabled, it doesn't raise onExit.
  bool isTrigger = false;
  Event<Collider*> onEnter, onExit;
  FIELDS(isTrigger, onEnter, onExit)

  // Bounds, DistanceAlong and Touches use world coordinates.
  Box Bounds() const { return LocalBounds().Transformed(Self().ToWorld()); }
  virtual std::optional<float> DistanceAlong(const Ray& ray) const;
  // For a MeshCollider, this checks only its bounding box.
  virtual bool Touches(const Sphere& sphere) const;

 protected:
  virtual Box LocalBounds() const = 0;
  virtual std::optional<float> DistanceAlongLocalRay(const Ray& ray) const {
    return ray.DistanceTo(LocalBounds());
  }
  void OnDisable() override;

  // Returns the mesh that is drawn on this node, or null.
  MeshRef FindRendererMesh() const;

 private:
  friend class Triggers;

  std::vector<Ref<Collider>> inside_;
};

// A box. If its template doesn't set a size, it gets the size of the mesh that is drawn on the node when the
// collider is added.
class BoxCollider : public Collider {
 public:
  Vec3 centre{0}, size{0};
  FIELDS_OF(Collider, centre, size)

  // Sets the box to the bounds of the mesh on this node. Without a mesh, the box gets a size of one unit.
  void FitToMesh();

 private:
  void OnCreate() override;
  Box LocalBounds() const override { return Box::Around(centre, glm::abs(size)); }
};

// A sphere. It stays round if the node is scaled unevenly: its radius is then multiplied with the largest
// scale.
class SphereCollider : public Collider {
 public:
  Vec3 centre{0};
  float radius = 0.5f;
  bool setsOffTriggers = false;
  FIELDS_OF(Collider, centre, radius, setsOffTriggers)

  Sphere WorldSphere() const;
  std::optional<float> DistanceAlong(const Ray& ray) const override { return ray.DistanceTo(WorldSphere()); }
  bool Touches(const Sphere& sphere) const override;

 private:
  Box LocalBounds() const override { return Box::Around(centre, Vec3(2 * radius)); }
};

// Returns the distance to the first triangle that the ray hits, from either side, or nullopt.
std::optional<float> DistanceToMesh(const Ray& ray, const MeshShape& shape);

// A collider with the exact shape of a mesh. If no mesh is set, it takes the one that is drawn on its node
// when the collider is added.
class MeshCollider : public Collider {
 public:
  MeshRef mesh;
  FIELDS_OF(Collider, mesh)

 private:
  void OnCreate() override;
  Box LocalBounds() const override { return mesh ? mesh->Bounds() : Box(); }
  std::optional<float> DistanceAlongLocalRay(const Ray& ray) const override;
};

}  // namespace Engine
