#pragma once

#include "engine/canvas/Graphic.h"
#include "engine/particles/ParticleEmitter.h"

namespace Engine {

// A particle effect on a canvas. All its particles are drawn together, at this node's place in the drawing
// order. Lengths are in canvas units. Angles are in degrees, counterclockwise from the right.
// ParticleSimulation.h describes the other fields.
class Particles : public ParticleEmitter<Graphic> {
 public:
  enum class Shape { Point, Circle, Ring, Box, Line };
  enum class Space {
    Emitter,  // the particles move with the node
    Screen,   // the particles don't follow the node, so a moving node leaves a trail
  };

  Particles() { tapTarget = false; }

  Range direction{0, 360};  // for a circle or ring, the angle 0 points away from the centre
  Shape shape = Shape::Point;
  float radius = 50, arc = 360;
  Vec2 boxSize{100, 100};  // a line uses only the width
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

  // Returns the transform from this node's rectangle to the space in which the particles move.
  Affine EmitterToParticleSpace() const { return space == Space::Screen ? Self().ToScreen() : Affine(); }
  // These functions return a random point, relative to the centre of the shape.
  Vec2 RandomPointInCircleOrOnRing(float directionDegrees) const;
  Vec2 RandomPointInBoxOrOnLine() const;
};
ENUM_NAMES(Particles::Shape, Point, Circle, Ring, Box, Line)
ENUM_NAMES(Particles::Space, Emitter, Screen)

}  // namespace Engine
