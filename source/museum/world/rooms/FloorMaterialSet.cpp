#include "museum/world/rooms/FloorMaterialSet.h"

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/world/rooms/FloorTransition.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

// Particles, such as dropping tiles, accompany the change to a new flooring. The last ones are still visible
// for this time after the new flooring is complete.
constexpr double kSecondsUntilTileEffectEnds = 1;
// kGlowLength is how far the floor still glows behind the band of light, in tiles.
constexpr float kShineSeconds = 1.8f, kGlowLength = 6;

// While this object exists, a band of light is visible on everything that has the material. The material's
// `sweep` is the position of the band.
class ScopedShineShader {
 public:
  explicit ScopedShineShader(MaterialRef floor) : floor_(std::move(floor)), originalShader_(floor_->shader) {
    floor_->shader = "shine";
    // The shader needs the mesh's own texture coordinates to find the tiles. It gets them only if the
    // material has a second texture, which isn't drawn.
    floor_->secondTexture = floor_->texture;
  }
  ~ScopedShineShader() {
    floor_->shader = originalShader_;
    floor_->secondTexture.reset();
  }
  ScopedShineShader(const ScopedShineShader&) = delete;
  ScopedShineShader& operator=(const ScopedShineShader&) = delete;

 private:
  MaterialRef floor_;
  std::string originalShader_;
};

Routine ShrinkMasksToNothing(std::deque<FloorTransition>& masks) {
  float duration = 0;
  for (const FloorTransition& mask : masks) duration = std::max(duration, mask.Duration());
  const auto showAllAt = [&masks](float seconds) {
    for (FloorTransition& mask : masks) mask.ShowTransitionStateAt(seconds);
  };
  co_await Zelbrook::Utils::Tween::Start(duration, 0.f, duration, showAllAt, {}, Ease::Linear);
}

}  // namespace

void FloorMaterialSet::Setup(const SurfaceMaterials& materials) {
  CreateMaterialsLike(*materials.DefaultFloorMaterial, *materials.DefaultFloorMaterial);
}

void FloorMaterialSet::Add(const RoomFloor& floor) {
  ApplySettingsToSharedMaterials(floor);
  for (const auto& part : floor.FloorParts) GiveSharedMaterialsTo(*part);
  floors_.push_back(floor);
}

void FloorMaterialSet::ApplySettingsToSharedMaterials(const RoomFloor& floor) {
  for (const MaterialRef& material : Materials) {
    if (floor.Transparent) SetRenderingMode(*material, RenderingMode::OpaqueFade);
    if (floor.NoDirectionalLighting) material->lit = false;
  }
}

void FloorMaterialSet::GiveSharedMaterialsTo(Modelling::StructuralPart& part) const {
  part.SetMaterials({Materials.begin(), Materials.end()});
  auto* tiles = dynamic_cast<Modelling::ProceduralFloor*>(&part);
  if (!tiles || !tiles->Materials.empty()) return;
  tiles->Materials = {Materials.begin(), Materials.end()};
  if (tiles->HighlightedMaterials.empty())
    tiles->HighlightedMaterials = {HighlightedMaterials.begin(), HighlightedMaterials.end()};
}

void FloorMaterialSet::Show(int materialSlot, const Covering& flooring) {
  flooring.ApplyTo(*Materials[materialSlot]);
  flooring.ApplyTo(*HighlightedMaterials[materialSlot]);
  Materials[materialSlot]->stencil = {};
}

void FloorMaterialSet::ShowOldFlooringOnlyInsideMasks(int materialSlot) {
  Materials[materialSlot]->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::Equal};
}

MaterialRef FloorMaterialSet::CreateMaterialVisibleOutsideMasks(int materialSlot,
                                                                const Covering& newFlooring) const {
  MaterialRef material = Materials[materialSlot]->Copy();
  newFlooring.ApplyTo(*material);
  material->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::NotEqual};
  return material;
}

void FloorMaterialSet::CoverEachFloorPartWithMask(int materialSlot, const MaterialRef& newMaterial,
                                                  std::deque<FloorTransition>& masks) const {
  for (const RoomFloor& floor : floors_) {
    const FloorTransitionStyle style{.hasMovingEdge = !floor.NoStencil,
                                     .hasDroppingTiles = !floor.NoTileDropAnimation};
    for (const auto& part : floor.FloorParts) {
      auto& cover = *FloorAnimationDirector::Instance()->GetStencilCover();
      masks.emplace_back(part->Renderer(), materialSlot, newMaterial, cover, style);
    }
  }
}

Routine FloorMaterialSet::PlayTransition(int materialSlot, Covering newFlooring) {
  const auto* director = FloorAnimationDirector::Instance();
  const bool canMaskOldFlooring = director && director->StencilCoverTemplate;
  if (!canMaskOldFlooring) return {};
  PlayTransitionSound(director->TransitionAudio);
  return RevealNewFlooringGradually(materialSlot, newFlooring);
}

Routine FloorMaterialSet::RevealNewFlooringGradually(int materialSlot, Covering newFlooring) {
  const MaterialRef newMaterial = CreateMaterialVisibleOutsideMasks(materialSlot, newFlooring);
  ShowOldFlooringOnlyInsideMasks(materialSlot);
  std::deque<FloorTransition> masks;
  CoverEachFloorPartWithMask(materialSlot, newMaterial, masks);
  co_await ShrinkMasksToNothing(masks);
  // Other floors that change at the same time have masks, too. Where such a mask covers this floor on the
  // screen, the old flooring would still be visible. So replace it with the new one.
  newFlooring.ApplyTo(*Materials[materialSlot]);
  co_await Seconds{kSecondsUntilTileEffectEnds};
}

Routine FloorMaterialSet::PlayEffectOnChosenCovering(int materialSlot) {
  const auto* director = FloorAnimationDirector::Instance();
  if (!director || floors_.empty()) co_return;
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  if (!director->ShineEffect.empty()) EmitParticlesOnAllFloors(director->ShineEffect);
  const MaterialRef floorMaterial = Materials[materialSlot];
  const bool onlySparkles = FloorTransition::IsLawn(*floorMaterial);
  if (!onlySparkles) co_await MoveBandOfLightOverFloors(floorMaterial);
}

void FloorMaterialSet::EmitParticlesOnAllFloors(const std::string& effectTemplate) {
  for (const RoomFloor& roomFloor : floors_) {
    for (const auto& part : roomFloor.FloorParts) EmitParticlesAllOver(*part, effectTemplate, {});
  }
}

// The band of light moves diagonally over the floor.
Routine FloorMaterialSet::MoveBandOfLightOverFloors(MaterialRef floorMaterial) {
  const auto positionOnDiagonal = [](float x, float z) { return x - z; };  // the shader uses the same formula
  float start = 0, end = 0;
  for (const RoomFloor& roomFloor : floors_) {
    for (const auto& part : roomFloor.FloorParts) {
      const Box bounds = part->Renderer().mesh->Bounds();
      start = std::min(start, positionOnDiagonal(bounds.min.x, bounds.max.z));
      end = std::max(end, positionOnDiagonal(bounds.max.x, bounds.min.z));
    }
  }
  const ScopedShineShader shineUntilEndOfScope(floorMaterial);
  const auto showBandOfLightAt = [floorMaterial](float position) { floorMaterial->sweep = position; };
  co_await Zelbrook::Utils::Tween::Start(kShineSeconds, start, end + kGlowLength, showBandOfLightAt, {},
                                         Ease::Linear);
}

}  // namespace Vantorel::Museum
