#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/particles/ParticleEmitter.h"

namespace Engine {

// Many small moving pictures, drawn together at this node's place among its siblings. Lengths are in units of
// the canvas, angles in degrees from the right by way of the top. ParticleSimulation.h has the other fields.
class Particles : public ParticleEmitter<Graphic> {
 public:
  enum class Shape { Point, Circle, Ring, Box, Line };
  enum class Space {
    Emitter,  // particles go along when the node moves
    Screen,   // they stay where they were left, as a trail
  };

  Particles() { tapTarget = false; }

  Range direction{0, 360};  // on a circle or ring 0 is outwards
  Shape shape = Shape::Point;
  float radius = 50, arc = 360;
  Vec2 boxSize{100, 100};  // a line has only the width
  Vec2 shapePosition{0, 0};
  float shapeRotation = 0;
  Space space = Space::Emitter;
  FIELDS_OF(ParticleEmitter, direction, shape, radius, arc, boxSize, shapePosition, shapeRotation, space)

 private:
  Spawn NextSpawn() const override;
  Mat4 EmitterTransform() const override;
  void OnParticlesChanged() override;
  void BuildQuads(QuadList& quads) override;
  const Texture* GetTexture() const override;

  // From this rectangle to where the particles live.
  Affine ToParticles() const { return space == Space::Screen ? Self().ToScreen() : Affine(); }
  Vec2 PlaceInShape(float& heading) const;
};
ENUM_NAMES(Particles::Shape, Point, Circle, Ring, Box, Line)
ENUM_NAMES(Particles::Space, Emitter, Screen)

}  // namespace Engine
