#pragma once

#include "engine/particles/ParticleEmitter.h"
#include "engine/space/MeshRenderer.h"

namespace Engine {

// Many small moving pictures that face the camera. They stay where they were left when the node moves, and
// lengths are in units of the world whatever its scale. ParticleSimulation.h has the other fields.
class SpaceParticles : public ParticleEmitter<Drawable> {
 public:
  enum class Shape {
    Point,
    Box,
    Ring,  // lying flat
    Mesh,  // the surface that `source` shows
  };

  SpaceParticles();

  Shape shape = Shape::Point;
  Vec3 boxSize{1};
  float radius = 0.5f;
  Ref<MeshRenderer> source;
  Vec3 shapePosition{0}, shapeRotation{0};

  // Particles leave along the direction, or up to `spread` degrees off it. With `outwards` that is added to
  // the way from the shape's middle.
  Vec3 direction = kUp;
  float spread = 0;
  bool outwards = false;

  MeshRef mesh = Mesh::Basic("square");  // flat, and what its picture is cut to
  Color color;
  float darkness = 0;
  int queue = MeshMaterial::kTransparentQueue + 100;  // within it they are sorted as one, by the emitter
  Stencil stencil;
  FIELDS_OF(ParticleEmitter, shape, boxSize, radius, source, shapePosition, shapeRotation, direction, spread,
            outwards, mesh, color, darkness, queue, stencil)

  // One more, at a place that counts from the node instead of one in the shape.
  void EmitAt(Vec3 position) { EmitNow({position, Heading({})}); }

  void Draw(MeshList& list) const override;

 private:
  Spawn NextSpawn() const override;
  Mat4 EmitterTransform() const override;

  Vec3 PlaceInShape() const;
  Vec3 PlaceOnSource() const;
  Vec3 Heading(Vec3 placeInShape) const;

  MaterialRef material_ = std::make_shared<MeshMaterial>();
};
ENUM_NAMES(SpaceParticles::Shape, Point, Box, Ring, Mesh)

}  // namespace Engine
