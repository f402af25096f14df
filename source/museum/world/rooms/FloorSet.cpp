#include "museum/world/rooms/FloorSet.h"

#include <deque>

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/world/rooms/FloorTransition.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsForLastTiles = 1;
// kGlowLength is how far the floor still glows behind the band of light, in tiles.
constexpr float kShineSeconds = 1.8f, kGlowLength = 6;

// While this object exists, a band of light is visible on everything that has the material. The material's
// `sweep` is the position of the band.
class FloorShine {
 public:
  explicit FloorShine(MaterialRef floor) : floor_(std::move(floor)), originalShader_(floor_->shader) {
    floor_->shader = "shine";
    // Without a second texture, the shader doesn't get the mesh's own coordinates.
    floor_->secondTexture = floor_->texture;
  }
  ~FloorShine() {
    floor_->shader = originalShader_;
    floor_->secondTexture.reset();
  }
  FloorShine(const FloorShine&) = delete;
  FloorShine& operator=(const FloorShine&) = delete;

 private:
  MaterialRef floor_;
  std::string originalShader_;
};

}  // namespace

void FloorSet::Setup(const SurfaceMaterials& materials) {
  CreateMaterialsLike(*materials.DefaultFloorMaterial, *materials.DefaultFloorMaterial);
}

void FloorSet::Add(const RoomFloor& floor) {
  for (const MaterialRef& material : Materials) {
    if (floor.Transparent) SetRenderingMode(*material, RenderingMode::OpaqueFade);
    if (floor.NoDirectionalLighting) material->lit = false;
  }
  for (const auto& part : floor.FloorParts) {
    part->SetMaterials({Materials.begin(), Materials.end()});
    auto* tiles = dynamic_cast<Modelling::ProceduralFloor*>(part.Get());
    if (!tiles || !tiles->Materials.empty()) continue;
    tiles->Materials = {Materials.begin(), Materials.end()};
    if (tiles->HighlightedMaterials.empty())
      tiles->HighlightedMaterials = {HighlightedMaterials.begin(), HighlightedMaterials.end()};
  }
  floors_.push_back(floor);
}

void FloorSet::Show(int slot, const Covering& covering) {
  covering.ApplyTo(*Materials[slot]);
  covering.ApplyTo(*HighlightedMaterials[slot]);
  Materials[slot]->stencil = {};
}

Routine FloorSet::PlayTransition(int slot, Covering covering) {
  auto* director = FloorAnimationDirector::Instance();
  if (!director || !director->StencilCoverTemplate) co_return;
  PlayTransitionSound(director->TransitionAudio);

  const MaterialRef oldMaterial = Materials[slot], newMaterial = oldMaterial->Copy();
  covering.ApplyTo(*newMaterial);
  newMaterial->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::NotEqual};
  oldMaterial->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::Equal};

  std::deque<FloorTransition> transitions;
  float duration = 0;
  for (const RoomFloor& floor : floors_) {
    for (const auto& part : floor.FloorParts) {
      transitions.emplace_back(
          part->Renderer(), slot, newMaterial, *director->GetStencilCover(),
          FloorTransition::Style{.addStencil = !floor.NoStencil, .addParticle = !floor.NoTileDropAnimation});
      duration = std::max(duration, transitions.back().Duration());
    }
  }
  const auto showAllAt = [&transitions](float seconds) {
    for (FloorTransition& transition : transitions) transition.ShowTransitionStateAt(seconds);
  };
  co_await Zelbrook::Utils::Tween::Start(duration, 0.f, duration, showAllAt, {}, Ease::Linear);
  // The old material is also visible where the covers of other transitions leave their mark. So it must show
  // the new flooring from now on.
  covering.ApplyTo(*Materials[slot]);
  co_await Seconds{kSecondsForLastTiles};
}

Routine FloorSet::PlayEffectForChosenCovering(int slot) {
  const auto* director = FloorAnimationDirector::Instance();
  if (!director || floors_.empty()) co_return;
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  // The shader measures positions in the direction of +x and -z.
  float glowStart = 0, glowEnd = 0;
  for (const RoomFloor& roomFloor : floors_) {
    for (const auto& part : roomFloor.FloorParts) {
      const Box bounds = part->Renderer().mesh->Bounds();
      glowStart = std::min(glowStart, bounds.min.x - bounds.max.z);
      glowEnd = std::max(glowEnd, bounds.max.x - bounds.min.z);
      if (!director->ShineEffect.empty()) EmitParticlesAllOver(*part, director->ShineEffect, {});
    }
  }
  const MaterialRef floorMaterial = Materials[slot];
  if (FloorTransition::IsLawn(*floorMaterial)) co_return;  // a lawn only sparkles, without a band of light
  const FloorShine shine(floorMaterial);
  co_await Zelbrook::Utils::Tween::Start(
      kShineSeconds, glowStart, glowEnd + kGlowLength,
      [floorMaterial](float position) { floorMaterial->sweep = position; }, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
