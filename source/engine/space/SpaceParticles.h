#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {

// A particle effect in 3D space. The particles face the camera, and don't follow the node when it moves.
// Lengths are in world units, regardless of the node's scale. ParticleSimulation.h describes the other
// fields.
class SpaceParticles : public ParticleEmitter<Drawable> {
 public:
  enum class Shape {
    Point,
    Box,
    Ring,  // horizontal
    Mesh,  // the surface of the mesh of `source`
  };

  SpaceParticles();

  Shape shape = Shape::Point;
  Vec3 boxSize{1};
  float radius = 0.5f;
  Ref<MeshRenderer> source;
  Vec3 shapePosition{0}, shapeRotation{0};

  // Particles fly in this direction, with a deviation of up to `spread` degrees. If `outwards` is true, the
  // direction from the centre of the shape to the start of the particle is added.
  Vec3 direction = kUp;
  float spread = 0;
  bool outwards = false;

  MeshRef mesh = Mesh::Basic("square");  // a flat shape; the picture of a particle is visible only within it
  Color color;
  float darkness = 0;
  // The drawing queue; see MeshMaterial. When the objects of a queue are sorted by distance, all particles of
  // an emitter get the distance of the emitter's shape.
  int queue = MeshMaterial::kTransparentQueue + 100;
  Stencil stencil;
  FIELDS_OF(ParticleEmitter, shape, boxSize, radius, source, shapePosition, shapeRotation, direction, spread,
            outwards, mesh, color, darkness, queue, stencil)

  // Emits a particle at a position relative to the node, instead of a random position in the shape.
  void EmitAt(Vec3 position) { EmitNow({position, RandomDirection({})}); }

  void Draw(MeshList& list) const override;

 private:
  Spawn NextSpawn() const override;
  Mat4 EmitterTransform() const override;

  Vec3 RandomPointInShape() const;
  Vec3 RandomPointOnSourceMesh() const;
  struct Triangle;
  static Triangle RandomTriangleWeightedByArea(const MeshShape& surface);
  Vec3 RandomDirection(Vec3 pointInShape) const;

  struct Triangle {
    Vec3 corner{0}, edgeA{0}, edgeB{0};  // the edges start at the corner
  };

  MaterialRef material_ = std::make_shared<MeshMaterial>();
};
ENUM_NAMES(SpaceParticles::Shape, Point, Box, Ring, Mesh)

}  // namespace Engine
