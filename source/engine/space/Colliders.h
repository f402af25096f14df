#pragma once

#include "engine/render/Mesh.h"
#include "engine/space/OnRoster.h"
#include "engine/space/SpaceNode.h"

namespace Engine {

// A shape that rays can hit (see RayCast.h), or that notices who comes and goes. Nothing ever bounces off it.
// Its measures count in its node's own units.
class Collider : public OnRoster<Collider, SpaceComponent> {
 public:
  // A trigger lets rays through, and tells of the spheres that set off triggers, at the start of the frame
  // after they have moved. One that is disabled or destroyed inside has left; a destroyed one is told as
  // none. A trigger that is disabled forgets them without a word.
  bool isTrigger = false;
  Event<Collider*> onEnter, onExit;
  FIELDS(isTrigger, onEnter, onExit)

  // These three speak of the world.
  Box Bounds() const { return LocalBounds().Transformed(Self().ToWorld()); }
  virtual std::optional<float> DistanceAlong(const Ray& ray) const;
  // For a mesh, by the box around it.
  virtual bool Touches(const Sphere& sphere) const;

 protected:
  virtual Box LocalBounds() const = 0;
  virtual std::optional<float> LocalDistanceAlong(const Ray& ray) const {
    return ray.DistanceTo(LocalBounds());
  }
  void OnDisable() override;

  // The mesh that the node shows, if any.
  MeshRef ShownMesh() const;

 private:
  friend class Triggers;

  std::vector<Ref<Collider>> inside_;
};

// Unless a template gives it a size, it fits itself to the mesh that its node shows when it is added.
class BoxCollider : public Collider {
 public:
  Vec3 centre{0}, size{0};
  FIELDS_OF(Collider, centre, size)

  // Without a mesh it is one unit across.
  void FitToMesh();

 private:
  void OnCreate() override;
  Box LocalBounds() const override { return Box::Around(centre, glm::abs(size)); }
};

// Stays round: it grows by the largest of its node's scales.
class SphereCollider : public Collider {
 public:
  Vec3 centre{0};
  float radius = 0.5f;
  bool setsOffTriggers = false;
  FIELDS_OF(Collider, centre, radius, setsOffTriggers)

  Sphere InWorld() const;
  std::optional<float> DistanceAlong(const Ray& ray) const override { return ray.DistanceTo(InWorld()); }
  bool Touches(const Sphere& sphere) const override;

 private:
  Box LocalBounds() const override { return Box::Around(centre, Vec3(2 * radius)); }
};

// Where it first meets one of the shape's triangles, from either side.
std::optional<float> DistanceAlong(const Ray& ray, const MeshShape& shape);

// Every triangle of a mesh. Unless it is given one, it takes the mesh that its node shows
// when it is added.
class MeshCollider : public Collider {
 public:
  MeshRef mesh;
  FIELDS_OF(Collider, mesh)

 private:
  void OnCreate() override;
  Box LocalBounds() const override { return mesh ? mesh->Bounds() : Box(); }
  std::optional<float> LocalDistanceAlong(const Ray& ray) const override;
};

}  // namespace Engine
