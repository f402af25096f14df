#include "museum/world/furnishing/PlacementParticleSystem.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "engine/space/Camera.h"
#include "museum/world/furnishing/ObjectVisuals.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kTowardsTheCamera = 5;
constexpr Vec3 kRightBefore{-0.02f, 0.02f, -0.02f};
constexpr float kFlatBelow = 0.05f;
constexpr float kWidestLight = 3, kWidestSheet = 2.6f;
// Towards the camera, or the floor would cut the cloud.
constexpr Vec3 kOffTheFloor{-0.8f, 0.8f, -0.8f};

// What is still there when a new look comes.
MeshRenderer* MakingWayFor(const ObjectPlacement& coming) {
  const auto* object = coming.Self().GetInParents<ObjectVisuals>();
  if (!object) return nullptr;
  for (const auto& look : object->Placements) {
    if (look.Get() != &coming && look->VisualsEnabled() && look->Renderer().mesh) return &look->Renderer();
  }
  return nullptr;
}

// From about the middle of its picture, which has no gaps there.
SpriteRef PieceOf(const MeshRenderer& furniture) {
  constexpr float kShare = 0.12f, kMargin = 0.3f;
  const MaterialRef material = furniture.GetMaterial();
  if (!material || !material->texture) return nullptr;
  auto& random = Shared<Random>();
  const Vec2 corner(random.Between(kMargin, 1 - kMargin - kShare),
                    random.Between(kMargin, 1 - kMargin - kShare));
  const Vec2 texture(material->texture->Width(), material->texture->Height());
  const Vec2 one = furniture.frame.toAtlas.Apply(corner) * texture,
             other = furniture.frame.toAtlas.Apply(corner + kShare) * texture, size = glm::abs(other - one);
  const Rect frame{std::min(one.x, other.x), texture.y - std::max(one.y, other.y), size.x, size.y};
  return std::make_shared<Sprite>(Sprite{"piece", material->texture, frame});
}

void Fly(SpaceParticles& pieces, MeshRenderer& furniture) {
  pieces.source = furniture;
  pieces.darkness = furniture.darkness;
  pieces.sprite = PieceOf(furniture);
  if (pieces.sprite) pieces.PlaySelf();
}

// They are as dark as the furniture.
void FillBox(SpaceParticles& particles, const MeshRenderer& furniture, Vec3 size, Vec3 middle) {
  particles.shape = SpaceParticles::Shape::Box;
  particles.boxSize = size;
  particles.shapePosition = middle;
  particles.darkness = furniture.darkness;
}

}  // namespace

void PlacementParticleSystem::OnCreate() {
  const auto* placement = Self().GetInParents<ObjectPlacement>();
  if (!placement) return;
  const Ref old(MakingWayFor(*placement));
  const Ref furniture(placement->Renderer().mesh || !old ? &placement->Renderer() : old.Get());
  for (const auto& all : {sparkles, afterglow}) {
    if (all) FitSparkles(*all, *furniture);
  }
  if (dust && furniture->mesh && furniture->mesh->Bounds().Size().y >= kFlatBelow)
    After(dustEmitDelay, [this, furniture] { RaiseDust(*furniture); });
  if (old) BreakUp(*old);
  for (const auto& part : chips) Fly(*part, *furniture);
  if (!furniture->mesh) return;
  ScatterCrumbs(*furniture);
  Glow(furniture->mesh->Bounds());
  if (shine) Shine(*furniture);
}

void PlacementParticleSystem::ScatterCrumbs(const MeshRenderer& furniture) {
  const Box bounds = furniture.mesh->Bounds();
  for (const auto& part : crumbs) {
    FillBox(*part, furniture, bounds.Size() * Vec3(emissionAreaScale, 0, emissionAreaScale),
            Vec3(bounds.Centre().x, 0, bounds.Centre().z) + kOffTheFloor * 0.1f);
    if (const MaterialRef material = furniture.GetMaterial())
      part->queue = material->queue - 1;  // from under it
    part->PlaySelf();
  }
}

void PlacementParticleSystem::Glow(const Box& furniture) {
  const Vec3 size = furniture.Size();
  if (light) light->SetLocalScale(Vec3(std::min(std::max(size.x, size.z), kWidestLight)));
  if (!halo) return;
  halo->shapePosition = furniture.Centre() + kUp * (haloHeight - 0.5f) * size.y;
  const float wide = 1.6f * std::min(glm::length(size), kWidestLight);
  halo->size = {wide, wide};
  halo->PlaySelf();
}

// It takes part in all that clips do with the furniture.
void PlacementParticleSystem::OnLateFrame() {
  if (!shine || !shining_) return;
  shine->Self().SetLocalPosition(shining_->LocalPosition() + kRightBefore);
  shine->Self().SetLocalRotation(shining_->LocalRotation());
  shine->Self().SetLocalScale(shining_->LocalScale());
}

void PlacementParticleSystem::Shine(const MeshRenderer& furniture) {
  const MaterialRef material = furniture.GetMaterial();
  if (!material) return;
  const MaterialRef asLight = material->Copy();
  asLight->shader = "glint";
  asLight->sweep = 0;
  asLight->blend = Blend::Additive;
  asLight->depth = Depth::Test;
  shine->mesh = furniture.mesh;
  shine->frame = furniture.frame;
  shine->SetMaterial(asLight);
  shining_ = furniture.Self();
  Animate(*this, 0.f, 1.f, shineSeconds, [asLight](float share) { asLight->sweep = share; })
      .Delay(shineDelay)
      .Eased(Ease::SineEaseInOut);
}

void PlacementParticleSystem::FitSparkles(SpaceParticles& particles, MeshRenderer& furniture) {
  particles.shape = SpaceParticles::Shape::Mesh;
  particles.source = furniture;
  if (const Camera* camera = Camera::Main())
    particles.shapePosition = camera->Self().Forward() * -kTowardsTheCamera;
  if (!furniture.mesh || particles.bursts.empty()) return;
  const float size = glm::length(furniture.mesh->Bounds().Size());
  const float count = std::floor(std::max(1.f, sparkleParticlesPerUnit * size));
  particles.bursts.front().count = {count, count};
}

void PlacementParticleSystem::RaiseDust(const MeshRenderer& furniture) {
  if (!furniture.mesh) return;
  const Box bounds = furniture.mesh->Bounds();
  if (const MaterialRef material = furniture.GetMaterial()) dust->queue = material->queue;
  FillBox(*dust, furniture, bounds.Size() * Vec3(emissionAreaScale, 0, emissionAreaScale),
          {bounds.Centre().x, dust->shapePosition.y, bounds.Centre().z});
  const float size = std::max(0.f, dustParticlesScalePerUnit * glm::length(bounds.Size()));
  dust->size = {size, size};
  dust->Emit(dustParticles);
}

void PlacementParticleSystem::BreakUp(MeshRenderer& furniture) {
  const Box bounds = furniture.mesh->Bounds();
  if (gathering) {
    gathering->shapePosition = bounds.Centre();
    gathering->radius = std::min(0.35f * glm::length(bounds.Size()) + 0.4f, kWidestLight);
    gathering->PlaySelf();
  }
  if (cloud && bounds.Size().y >= kFlatBelow) {
    FillBox(*cloud, furniture, bounds.Size() * emissionAreaScale, bounds.Centre() + kOffTheFloor);
    const float size = dustParticlesScalePerUnit * glm::length(bounds.Size());
    cloud->size = {size * 0.7f, size * 1.2f};
    cloud->PlaySelf();
  }
  if (sheet) {
    sheet->shapePosition = bounds.Centre() + kOffTheFloor;
    const float wide = std::min(0.8f * glm::length(bounds.Size()), kWidestSheet);
    sheet->size = {wide, wide};
    sheet->darkness = furniture.darkness;
    sheet->PlaySelf();
  }
  for (const auto& part : pieces) Fly(*part, furniture);
}

}  // namespace Vantorel::Museum
