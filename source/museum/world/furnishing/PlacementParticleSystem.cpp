/*
 * Fits particle effects to the size, darkness and picture of a piece of furniture when the
 * component is created below an ObjectPlacement. The new furniture comes from that parent, and the
 * old furniture is looked up among the other designs of the same ObjectVisuals. Sizes and emission
 * areas are derived from the mesh bounds, and several of them have an upper limit so that large
 * furniture doesn't get huge effects. Dust waits for a delay, and the band of light is moved along
 * with its furniture in later frames.
 */
#include "museum/world/furnishing/PlacementParticleSystem.h"

#include "engine/base/Random.h"
#include "engine/scene/Shared.h"
#include "engine/space/Camera.h"
#include "museum/world/furnishing/ObjectVisuals.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSparkleShiftToCamera = 5;
constexpr Vec3 kJustInFront{-0.02f, 0.02f, -0.02f};
constexpr float kMinHeightForDust = 0.05f;
constexpr float kMaxLightWidth = 3, kMaxSheetWidth = 2.6f;
// Moves particles towards the camera, so that the floor doesn't hide a part of them.
constexpr Vec3 kShiftToCamera{-0.8f, 0.8f, -0.8f};

// Returns the renderer of the old furniture, or null if none is visible when the new furniture appears.
MeshRenderer* FindReplacedFurniture(const ObjectPlacement& newDesign) {
  // The search relies on the old design still being enabled, so the effect must be created before
  // that design is hidden. If several other designs are visible, the first one in Placements
  // counts.
  const auto* object = newDesign.Self().GetInParents<ObjectVisuals>();
  if (!object) return nullptr;
  for (const auto& design : object->Placements) {
    if (design.Get() != &newDesign && design->VisualsEnabled() && design->Renderer().mesh)
      return &design->Renderer();
  }
  return nullptr;
}

// Returns a material that only draws a band of light over furniture with the given material.
MaterialRef MakeBandOfLightMaterial(const MeshMaterial& furnitureMaterial) {
  // The changes below must not reach the furniture's own material, so they are made to a copy. The
  // copy keeps the texture, which lets the light follow the picture.
  const MaterialRef bandOfLight = furnitureMaterial.Copy();
  bandOfLight->shader = "glint";
  bandOfLight->sweep = 0;
  bandOfLight->blend = Blend::Additive;
  bandOfLight->depth = Depth::Test;
  return bandOfLight;
}

// Converts a rectangle within a picture to pixels of the texture atlas that contains the picture. The two
// corners are fractions of the picture's size, with y upwards. The y of the result is the distance from the
// top of the atlas.
Rect FindPixelsInAtlas(const AtlasFrame& picture, Vec2 corner, Vec2 oppositeCorner, const Texture& atlas) {
  const Vec2 atlasSize(atlas.Width(), atlas.Height());
  const Vec2 cornerPixel = picture.toAtlas.Apply(corner) * atlasSize,
             oppositePixel = picture.toAtlas.Apply(oppositeCorner) * atlasSize;
  // The mapping to the atlas may swap the corners, so size and edges don't depend on their order.
  // In an atlas 1000 pixels high, corners at y = 420 and y = 300 give a height of 120 and a
  // distance from the top of 1000 - 420 = 580.
  const Vec2 size = glm::abs(oppositePixel - cornerPixel);
  const float left = std::min(cornerPixel.x, oppositePixel.x);
  const float distanceFromTop = atlasSize.y - std::max(cornerPixel.y, oppositePixel.y);
  return {left, distanceFromTop, size.x, size.y};
}

// Returns a random piece of the furniture's picture as a sprite. It is from the middle of the picture, where
// transparent gaps are rare.
SpriteRef CutRandomPieceOutOfPicture(const MeshRenderer& furniture) {
  constexpr float kPieceSize = 0.12f, kMargin = 0.3f;
  const MaterialRef material = furniture.GetMaterial();
  if (!material || !material->texture) return nullptr;
  const auto& textureAtlas = material->texture;
  auto& random = Shared<Random>();
  // The corner lies between 0.3 and 1 - 0.3 - 0.12 = 0.58, so the opposite edge is at 0.7 at most
  // and the piece keeps the margin on all sides.
  const Vec2 corner(random.Between(kMargin, 1 - kMargin - kPieceSize),
                    random.Between(kMargin, 1 - kMargin - kPieceSize));
  const AtlasFrame& pictureInAtlas = furniture.frame;
  const Rect pixels = FindPixelsInAtlas(pictureInAtlas, corner, corner + kPieceSize, *textureAtlas);
  return std::make_shared<Sprite>(Sprite{"piece", textureAtlas, pixels});
}

void EmitPieces(SpaceParticles& pieces, MeshRenderer& furniture) {
  pieces.source = furniture;
  pieces.darkness = furniture.darkness;
  pieces.sprite = CutRandomPieceOutOfPicture(furniture);
  // Without a texture there is no sprite, and the system isn't played.
  if (pieces.sprite) pieces.PlayWithoutChildren();
}

// Lets particles appear at random positions within a box. They are as dark as the furniture.
void SetEmissionBox(SpaceParticles& particles, const MeshRenderer& furniture, Vec3 size, Vec3 centre) {
  particles.shape = SpaceParticles::Shape::Box;
  particles.boxSize = size;
  particles.shapePosition = centre;
  particles.darkness = furniture.darkness;
}

}  // namespace

void PlacementParticleSystem::OnCreate() {
  const auto* newFurniture = Self().GetInParents<ObjectPlacement>();
  if (!newFurniture) return;
  const Ref replacedFurniture(FindReplacedFurniture(*newFurniture));
  // An empty new design means that the old furniture is only removed. If there is no old furniture
  // either, the new renderer is used without a mesh, and the mesh checks further on skip the
  // effects that need bounds.
  const bool isFurnitureOnlyRemoved = !newFurniture->Renderer().mesh && replacedFurniture;
  const Ref visibleFurniture(isFurnitureOnlyRemoved ? replacedFurniture.Get() : &newFurniture->Renderer());
  StartSparklesAndDust(*visibleFurniture);
  if (replacedFurniture) DissolveOldFurniture(*replacedFurniture);
  EmitCrumbsAndLightAround(*visibleFurniture);
}

void PlacementParticleSystem::StartSparklesAndDust(MeshRenderer& furniture) {
  for (const auto& system : {sparkles, afterglow}) {
    if (system) SetUpSparkles(*system, furniture);
  }
  const bool isHighEnoughForDust = furniture.mesh && furniture.mesh->Bounds().Size().y >= kMinHeightForDust;
  // RaiseDust runs later, by default after 1 second, and checks the mesh again because it may have
  // changed by then.
  if (dust && isHighEnoughForDust)
    After(dustEmitDelay, [this, furniture = Ref(furniture)] { RaiseDust(*furniture); });
}

void PlacementParticleSystem::EmitCrumbsAndLightAround(MeshRenderer& furniture) {
  // Chips need only the picture and not the bounds, so they come before the mesh check.
  for (const auto& system : chips) EmitPieces(*system, furniture);
  if (!furniture.mesh) return;
  ScatterCrumbsAroundFurniture(furniture);
  StartGlow(furniture.mesh->Bounds());
  if (shine) StartShine(furniture);
}

void PlacementParticleSystem::ScatterCrumbsAroundFurniture(const MeshRenderer& furniture) {
  const Box bounds = furniture.mesh->Bounds();
  // The zero makes the emission box flat, so crumbs start at one height instead of throughout the
  // furniture.
  const Vec3 areaOnFloor = bounds.Size() * Vec3(emissionAreaScale, 0, emissionAreaScale);
  const Vec3 centreOnFloor(bounds.Centre().x, 0, bounds.Centre().z);
  for (const auto& system : crumbs) {
    SetEmissionBox(*system, furniture, areaOnFloor, centreOnFloor + kShiftToCamera * 0.1f);
    if (const MaterialRef material = furniture.GetMaterial()) {
      // One queue lower, the crumbs are drawn before the furniture, which then covers those behind
      // it.
      const int queueBehindFurniture = material->queue - 1;
      system->queue = queueBehindFurniture;
    }
    system->PlayWithoutChildren();
  }
}

void PlacementParticleSystem::StartGlow(const Box& furniture) {
  const Vec3 size = furniture.Size();
  if (light) light->SetLocalScale(Vec3(std::min(std::max(size.x, size.z), kMaxLightWidth)));
  if (!halo) return;
  // A haloHeight of 0 is the bottom of the furniture, 0.5 its centre and 1 its top. With 0.75 and
  // a height of 2, the halo is 0.5 above the centre.
  halo->shapePosition = furniture.Centre() + kUp * (haloHeight - 0.5f) * size.y;
  // The limit applies to the diagonal before the factor, so the halo can be up to 1.6 * 3 = 4.8
  // wide.
  const float width = 1.6f * std::min(glm::length(size), kMaxLightWidth);
  halo->size = {width, width};
  halo->PlayWithoutChildren();
}

// A band of light (`shine`) moves over the furniture. If an animation clip moves the furniture, the band
// follows it.
void PlacementParticleSystem::OnLateFrame() {
  if (!shine || !shiningFurniture_) return;
  // Local values are copied, so the band only covers the furniture if the parents of both nodes
  // have the same transform. The small shift keeps it from lying at the same depth, where the
  // depth test could hide it.
  shine->Self().SetLocalPosition(shiningFurniture_->LocalPosition() + kJustInFront);
  shine->Self().SetLocalRotation(shiningFurniture_->LocalRotation());
  shine->Self().SetLocalScale(shiningFurniture_->LocalScale());
}

void PlacementParticleSystem::StartShine(const MeshRenderer& furniture) {
  const MaterialRef material = furniture.GetMaterial();
  if (!material) return;
  const MaterialRef lightMaterial = MakeBandOfLightMaterial(*material);
  const AtlasFrame& areaInTextureAtlas = furniture.frame;
  shine->mesh = furniture.mesh;
  shine->frame = areaInTextureAtlas;
  shine->SetMaterial(lightMaterial);
  // From here on OnLateFrame moves the band. Without a material this line isn't reached, and the
  // band stays where it is.
  shiningFurniture_ = furniture.Self();
  // The animation holds its own reference to the material. With the default values, the band
  // starts after 0.75 seconds and reaches the end at 1.55 seconds.
  const auto moveBandOfLight = [lightMaterial](float fraction) { lightMaterial->sweep = fraction; };
  Animate(*this, 0.f, 1.f, shineSeconds, moveBandOfLight).Delay(shineDelay).Eased(Ease::SineEaseInOut);
}

void PlacementParticleSystem::SetUpSparkles(SpaceParticles& particles, MeshRenderer& furniture) {
  particles.shape = SpaceParticles::Shape::Mesh;
  particles.source = furniture;
  if (const Camera* camera = Camera::Main())
    particles.shapePosition = camera->Self().Forward() * -kSparkleShiftToCamera;
  if (!furniture.mesh || particles.bursts.empty()) return;
  const float size = glm::length(furniture.mesh->Bounds().Size());
  // Bounds of 1 by 2 by 2 have a diagonal of 3, which gives 6 particles at 2 per unit. Tiny
  // furniture still gets one. Only the first burst is changed.
  const float count = std::floor(std::max(1.f, sparkleParticlesPerUnit * size));
  particles.bursts.front().count = {count, count};
}

void PlacementParticleSystem::RaiseDust(const MeshRenderer& furniture) {
  if (!furniture.mesh) return;
  const Box bounds = furniture.mesh->Bounds();
  if (const MaterialRef material = furniture.GetMaterial()) dust->queue = material->queue;
  const Vec3 areaOnFloor = bounds.Size() * Vec3(emissionAreaScale, 0, emissionAreaScale);
  // The height set in the dust system itself is kept, and only x and z follow the furniture.
  SetEmissionBox(*dust, furniture, areaOnFloor,
                 {bounds.Centre().x, dust->shapePosition.y, bounds.Centre().z});
  const float size = std::max(0.f, dustParticlesScalePerUnit * glm::length(bounds.Size()));
  dust->size = {size, size};
  dust->Emit(dustParticles);
}

// The furniture must have a mesh, because the methods called here read its bounds unchecked.
// FindReplacedFurniture only returns renderers that have one.
void PlacementParticleSystem::DissolveOldFurniture(MeshRenderer& furniture) {
  if (gathering) EmitGlowingParticlesAround(furniture.mesh->Bounds());
  if (cloud) RaiseDustCloudAround(furniture);
  if (sheet) ShowDustSheetFlyingOff(furniture);
  for (const auto& system : pieces) EmitPieces(*system, furniture);
}

void PlacementParticleSystem::EmitGlowingParticlesAround(const Box& furniture) {
  gathering->shapePosition = furniture.Centre();
  // A diagonal of 3 gives a radius of 0.35 * 3 + 0.4 = 1.45.
  gathering->radius = std::min(0.35f * glm::length(furniture.Size()) + 0.4f, kMaxLightWidth);
  gathering->PlayWithoutChildren();
}

void PlacementParticleSystem::RaiseDustCloudAround(const MeshRenderer& furniture) {
  const Box bounds = furniture.mesh->Bounds();
  const bool isHighEnoughForDust = bounds.Size().y >= kMinHeightForDust;
  if (!isHighEnoughForDust) return;
  // Unlike the dust and crumbs on the floor, the cloud fills the height of the furniture too.
  SetEmissionBox(*cloud, furniture, bounds.Size() * emissionAreaScale, bounds.Centre() + kShiftToCamera);
  const float size = dustParticlesScalePerUnit * glm::length(bounds.Size());
  // The two values are the limits of the particle size. With a diagonal of 3 and the default
  // scale, size is 0.9 and the range is 0.63 to 1.08.
  cloud->size = {size * 0.7f, size * 1.2f};
  cloud->PlayWithoutChildren();
}

void PlacementParticleSystem::ShowDustSheetFlyingOff(const MeshRenderer& furniture) {
  const Box bounds = furniture.mesh->Bounds();
  // The sheet grows with the diagonal up to 3.25, where 0.8 * 3.25 reaches the limit of 2.6.
  const float width = std::min(0.8f * glm::length(bounds.Size()), kMaxSheetWidth);
  sheet->shapePosition = bounds.Centre() + kShiftToCamera;
  sheet->size = {width, width};
  sheet->darkness = furniture.darkness;
  sheet->PlayWithoutChildren();
}

}  // namespace Vantorel::Museum
