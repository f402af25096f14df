/*
 * Decides where new particles start and in which direction they head, and turns the live ones into
 * quads in the node's coordinates. Particles move in the space that EmitterToParticleSpace leads
 * to: NextSpawn and EmitterTransform describe the emitter in that space, and BuildQuads goes the
 * opposite way with the inverse. The shape fields matter only when a particle is spawned, while
 * the sprite and colour are read each time the quads are built.
 */
#include "engine/canvas/Particles.h"

#include "engine/render/Material.h"

namespace Engine {
namespace {

const std::shared_ptr<Material>& AdditiveMaterial() {
  // Created on the first call and then shared, so all additive emitters without their own material
  // use the same object.
  static const auto material = std::make_shared<Material>(Material{"additive"});
  return material;
}

// Returns the picture of a particle as a quad. `unitSquareToRect` determines the position, size and rotation
// of the picture in the node's coordinates.
Quad MakeQuad(const Affine& unitSquareToRect, const Rect& uv, const Color& color) {
  Quad quad = Quad::Of({0, 0, 1, 1}, uv, color);
  for (Vertex& corner : quad.corners) corner.position = unitSquareToRect.Apply(corner.position);
  return quad;
}

}  // namespace

Particles::Spawn Particles::NextSpawn() const {
  float headingDegrees = RandomIn(direction) + shapeRotation;
  Vec2 pointInShape(0);
  if (shape == Shape::Circle || shape == Shape::Ring) {
    // This angle leaves out shapeRotation, because headingDegrees already contains it and
    // RandomPointInCircleOrOnRing adds it itself.
    const float outwardDirection = RandomFraction() * arc;
    pointInShape = RandomPointInCircleOrOnRing(outwardDirection);
    headingDegrees += outwardDirection;
  } else if (shape != Shape::Point) {
    pointInShape = RandomPointInBoxOrOnLine();
  }
  const Vec2 emitterXAxis = EmitterToParticleSpace().xAxis;
  return {.position = Vec3(shapePosition + pointInShape, 0),
          .heading = Vec3(DirectionAt(headingDegrees), 0),
          .emitterRotation = glm::degrees(std::atan2(emitterXAxis.y, emitterXAxis.x)),
          .isEmitterFacingLeft = std::signbit(emitterXAxis.x)};
}

Vec2 Particles::RandomPointInCircleOrOnRing(float directionDegrees) const {
  const Vec2 pointOnRing = DirectionAt(directionDegrees + shapeRotation) * radius;
  // The area of a circle grows with the square of its radius, so the square root spreads the
  // points evenly. With radius 50, a fraction of 0.25 gives the distance 25: a quarter of the
  // points fall into the inner circle, which has a quarter of the area.
  return pointOnRing * (shape == Shape::Ring ? 1 : std::sqrt(RandomFraction()));
}

Vec2 Particles::RandomPointInBoxOrOnLine() const {
  const float across = (RandomFraction() - 0.5f) * boxSize.x;
  const float up = shape == Shape::Box ? (RandomFraction() - 0.5f) * boxSize.y : 0;
  // The vertical axis is the horizontal one turned by 90 degrees counterclockwise: (1, 0) gives
  // (0, 1).
  const Vec2 horizontalAxis = DirectionAt(shapeRotation), verticalAxis(-horizontalAxis.y, horizontalAxis.x);
  return horizontalAxis * across + verticalAxis * up;
}

Mat4 Particles::EmitterTransform() const {
  const Affine transform = EmitterToParticleSpace();
  // The four vectors are the columns of the matrix. Only the offset has w = 1, so it moves points
  // but leaves directions alone.
  return {Vec4(transform.xAxis, 0, 0), Vec4(transform.yAxis, 0, 0), Vec4(kForward, 0),
          Vec4(transform.offset, 0, 1)};
}

void Particles::OnParticlesChanged() {
  // A material that has been set explicitly takes precedence over `additive`.
  if (additive && !GetMaterial()) SetMaterial(AdditiveMaterial());
  MarkChanged();
}

void Particles::BuildQuads(QuadList& quads) {
  // Without a sprite, all corners sample the same point in the middle of the texture.
  const Rect uv = sprite ? sprite->Uv() : Rect{0.5f, 0.5f, 0, 0};
  const Affine particleSpaceToEmitter = EmitterToParticleSpace().Inverse();
  for (const Particle& particle : LiveParticles()) {
    auto [spriteTransform, particleColor] = AppearanceOf(particle);
    spriteTransform.offset += Vec2(particle.position);
    quads.push_back(MakeQuad(particleSpaceToEmitter.After(spriteTransform), uv, color * particleColor));
  }
}

const Texture* Particles::GetTexture() const {
  return sprite ? sprite->texture.get() : Graphic::GetTexture();
}

}  // namespace Engine
