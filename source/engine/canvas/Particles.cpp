#include "engine/canvas/Particles.h"

#include "engine/render/Material.h"

namespace Engine {
namespace {

const std::shared_ptr<Material>& AdditiveMaterial() {
  static const auto material = std::make_shared<Material>(Material{"additive"});
  return material;
}

// Returns the picture of a particle as a quad. `unitSquareToRect` is the place of the picture in the node's
// rectangle.
Quad MakeQuad(const Affine& unitSquareToRect, const Rect& uv, const Color& color) {
  Quad quad = Quad::Of({0, 0, 1, 1}, uv, color);
  for (Vertex& corner : quad.corners) corner.position = unitSquareToRect.Apply(corner.position);
  return quad;
}

}  // namespace

Particles::Spawn Particles::NextSpawn() const {
  float heading = RandomIn(direction) + shapeRotation;
  const Vec2 start = shapePosition + RandomPointInShape(heading), across = ToParticles().xAxis;
  return {Vec3(start, 0), Vec3(DirectionAt(heading), 0), glm::degrees(std::atan2(across.y, across.x)),
          std::copysign(1.f, across.x)};
}

// Returns a random point of the shape, relative to its centre. For a circle or ring, it also adds the outward
// direction of this point to the heading.
Vec2 Particles::RandomPointInShape(float& heading) const {
  if (shape == Shape::Point) return {0, 0};
  if (shape == Shape::Circle || shape == Shape::Ring) {
    const float angle = RandomFraction() * arc;
    heading += angle;
    const Vec2 pointOnRing = DirectionAt(angle + shapeRotation) * radius;
    return pointOnRing * (shape == Shape::Ring ? 1 : std::sqrt(RandomFraction()));
  }
  const float across = (RandomFraction() - 0.5f) * boxSize.x;
  const float up = shape == Shape::Box ? (RandomFraction() - 0.5f) * boxSize.y : 0;
  const Vec2 horizontalAxis = DirectionAt(shapeRotation), verticalAxis(-horizontalAxis.y, horizontalAxis.x);
  return horizontalAxis * across + verticalAxis * up;
}

Mat4 Particles::EmitterTransform() const {
  const Affine transform = ToParticles();
  return {Vec4(transform.xAxis, 0, 0), Vec4(transform.yAxis, 0, 0), Vec4(kForward, 0),
          Vec4(transform.offset, 0, 1)};
}

void Particles::OnParticlesChanged() {
  if (additive && !GetMaterial()) SetMaterial(AdditiveMaterial());
  MarkChanged();
}

void Particles::BuildQuads(QuadList& quads) {
  const Rect uv = sprite ? sprite->Uv() : Rect{0.5f, 0.5f, 0, 0};
  const Affine particleSpaceToRect = ToParticles().Inverse();
  for (const Particle& particle : LiveParticles()) {
    auto [pictureTransform, particleColor] = AppearanceOf(particle);
    pictureTransform.offset += Vec2(particle.position);
    quads.push_back(MakeQuad(particleSpaceToRect.Then(pictureTransform), uv, color * particleColor));
  }
}

const Texture* Particles::GetTexture() const {
  return sprite ? sprite->texture.get() : Graphic::GetTexture();
}

}  // namespace Engine
