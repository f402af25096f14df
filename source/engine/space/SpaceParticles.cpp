#include "engine/space/SpaceParticles.h"

namespace Engine {

namespace {

constexpr float kOffsetTowardsCamera = 0.75f;  // relative to the size of the particle

// The directions of the camera in world coordinates.
struct CameraAxes {
  glm::mat2x3 rightAndUp;
  Vec3 forward;
};

CameraAxes CameraAxesOf(const Mat4& worldToView) {
  const Mat4 axes = glm::transpose(worldToView);
  return {.rightAndUp = {DirectionOf(axes[0]), DirectionOf(axes[1])}, .forward = DirectionOf(axes[2])};
}

// The picture of a particle is drawn on a flat mesh. Returns the transform that turns this mesh towards the
// camera. `spriteTransform` contains the picture's size, its rotation and its offset from the particle, as
// seen by the camera: x points to the right and y upwards.
Mat4 TransformFacingCamera(Vec3 particlePosition, const Affine& spriteTransform, const CameraAxes& camera) {
  // Moved towards the camera, so that the floor or a wall at its position doesn't hide a part of the
  // particle.
  const Vec3 position =
      particlePosition - kOffsetTowardsCamera * glm::length(spriteTransform.xAxis) * camera.forward;
  const Vec3 centre = position + camera.rightAndUp * spriteTransform.Apply(Vec2(0.5f));
  const Vec3 width = camera.rightAndUp * spriteTransform.xAxis,
             height = camera.rightAndUp * spriteTransform.yAxis;
  return {Vec4(width, 0), Vec4(height, 0), Vec4(camera.forward, 0), Vec4(centre, 1)};
}

}  // namespace

SpaceParticles::SpaceParticles() {
  size = {0.3f, 0.3f};
  speed = {1, 1};
  material_->depth = Depth::Test;
  material_->clipsToFrame = true;
}

Mat4 SpaceParticles::EmitterTransform() const {
  return MakeTransform(Self().WorldPosition(), Self().WorldRotation());
}

SpaceParticles::Spawn SpaceParticles::NextSpawn() const {
  const Quat turn = FromEuler(shapeRotation);
  const Vec3 position = RandomPointInShape();
  return {shapePosition + turn * position, turn * RandomDirection(position)};
}

Vec3 SpaceParticles::RandomPointInShape() const {
  if (shape == Shape::Box)
    return (Vec3(RandomFraction(), RandomFraction(), RandomFraction()) - 0.5f) * boxSize;
  if (shape == Shape::Ring) return FromYaw(360 * RandomFraction()) * kForward * radius;
  return shape == Shape::Mesh && source && source->mesh ? RandomPointOnSourceMesh() : Vec3(0);
}

// Returns a random point on the mesh of `source`, with equal probability for all points.
Vec3 SpaceParticles::RandomPointOnSourceMesh() const {
  Vec2 weights(RandomFraction(), RandomFraction());
  const bool isOutsideTriangle = weights.x + weights.y > 1;
  if (isOutsideTriangle) weights = 1.f - weights;
  const auto [corner, edgeA, edgeB] = RandomTriangleWeightedByArea(source->mesh->Shape());
  const Vec3 pointOnSource = corner + edgeA * weights.x + edgeB * weights.y;
  const Mat4 fromSourceToEmitter = glm::inverse(EmitterTransform()) * source->Self().ToWorld();
  return TransformPoint(fromSourceToEmitter, pointOnSource);
}

// Each triangle replaces the previous choice with a probability of its area divided by the total area so far.
SpaceParticles::Triangle SpaceParticles::RandomTriangleWeightedByArea(const MeshShape& surface) {
  Triangle chosen;
  float areaSoFar = 0;
  for (const auto& indices : surface.submeshes) {
    for (size_t i = 0; i < indices.size(); i += 3) {
      const Vec3 corner = surface.positions[indices[i]];
      const Triangle triangle{.corner = corner,
                              .edgeA = surface.positions[indices[i + 1]] - corner,
                              .edgeB = surface.positions[indices[i + 2]] - corner};
      const float area = glm::length(glm::cross(triangle.edgeA, triangle.edgeB));
      areaSoFar += area;
      const bool replacesPreviousChoice = RandomFraction() * areaSoFar < area;
      if (replacesPreviousChoice) chosen = triangle;
    }
  }
  return chosen;
}

Vec3 SpaceParticles::RandomDirection(Vec3 pointInShape) const {
  const Vec3 middle = outwards ? direction + DirectionOf(pointInShape) : direction;
  const float ahead = Mix(1.f, std::cos(glm::radians(spread)), RandomFraction());
  const Vec2 aside = DirectionAt(360 * RandomFraction()) * std::sqrt(std::max(1 - ahead * ahead, 0.f));
  return LookAlong(middle) * Vec3(aside, ahead);
}

void SpaceParticles::Draw(MeshList& list) const {
  if (LiveParticles().empty()) return;
  material_->texture = sprite ? sprite->texture : nullptr;
  material_->blend = additive ? Blend::Additive : Blend::Alpha;
  material_->queue = queue;
  material_->stencil = stencil;

  const CameraAxes camera = CameraAxesOf(list.GetCameraView().toView);
  const Vec3 sortPosition = TransformPoint(EmitterTransform(), shapePosition);
  const AtlasFrame frame = sprite ? AtlasFrame::Of(*sprite) : AtlasFrame();
  for (const Particle& particle : LiveParticles()) {
    const auto [spriteTransform, particleColor] = AppearanceOf(particle);
    const Mat4 toWorld = TransformFacingCamera(particle.position, spriteTransform, camera);
    if (!list.IsInView(mesh->Bounds().Transformed(toWorld))) continue;
    const MeshLook look{.tint = color * particleColor, .darkness = darkness, .frame = frame};
    list.Add(mesh, 0, material_, toWorld, look, sortPosition);
  }
}

}  // namespace Engine
