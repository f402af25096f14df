#include "museum/world/furnishing/PlacementParticleSystem.h"

#include "engine/space/Camera.h"
#include "museum/world/furnishing/ObjectPlacement.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kTowardsTheCamera = 5;
constexpr float kFlatBelow = 0.05f;

}  // namespace

void PlacementParticleSystem::OnCreate() {
  const auto* placement = Self().GetInParents<ObjectPlacement>();
  if (!placement) return;
  const Ref furniture(placement->Renderer());
  if (sparkles) FitSparkles(*furniture);
  if (dust && furniture->mesh && furniture->mesh->Bounds().Size().y >= kFlatBelow)
    After(dustEmitDelay, [this, furniture] { RaiseDust(*furniture); });
}

void PlacementParticleSystem::FitSparkles(MeshRenderer& furniture) {
  sparkles->shape = SpaceParticles::Shape::Mesh;
  sparkles->source = furniture;
  if (const Camera* camera = Camera::Main())
    sparkles->shapePosition = camera->Self().Forward() * -kTowardsTheCamera;
  if (!furniture.mesh || sparkles->bursts.empty()) return;
  const float size = glm::length(furniture.mesh->Bounds().Size());
  const float count = std::floor(std::max(1.f, sparkleParticlesPerUnit * size));
  sparkles->bursts.front().count = {count, count};
}

void PlacementParticleSystem::RaiseDust(const MeshRenderer& furniture) {
  if (!furniture.mesh) return;
  const Box bounds = furniture.mesh->Bounds();
  if (const MaterialRef material = furniture.GetMaterial()) dust->queue = material->queue;
  dust->darkness = furniture.darkness;
  dust->shape = SpaceParticles::Shape::Box;
  dust->boxSize = bounds.Size() * Vec3(emissionAreaScale, 0, emissionAreaScale);
  dust->shapePosition = {bounds.Centre().x, dust->shapePosition.y, bounds.Centre().z};
  const float size = std::max(0.f, dustParticlesScalePerUnit * glm::length(bounds.Size()));
  dust->size = {size, size};
  dust->Emit(dustParticles);
}

}  // namespace Vantorel::Museum
