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
  MakeMaterials(*materials.DefaultFloorMaterial, *materials.DefaultFloorMaterial);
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

  const MaterialRef incoming = Materials[slot]->Copy();
  covering.ApplyTo(*incoming);
  incoming->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::NotEqual};
  Materials[slot]->stencil = {FloorDitheredStencilCover::kStencilMark, Comparison::Equal};

  std::deque<FloorTransition> transitions;
  float duration = 0;
  for (const RoomFloor& floor : floors_) {
    for (const auto& part : floor.FloorParts) {
      transitions.emplace_back(part->Renderer(), slot, incoming, *director->GetStencilCover(),
                               FloorTransition::Style{!floor.NoStencil, !floor.NoTileDropAnimation});
      duration = std::max(duration, transitions.back().Duration());
    }
  }
  const auto showAt = [&transitions](float seconds) {
    for (FloorTransition& transition : transitions) transition.ShowAt(seconds);
  };
  co_await Zelbrook::Utils::Tween::Start(duration, 0.f, duration, showAt, {}, Ease::Linear);
  // The old material is also visible where the covers of other transitions leave their mark. So it must show
  // the new flooring from now on.
  covering.ApplyTo(*Materials[slot]);
  co_await Seconds{kSecondsForLastTiles};
}

Routine FloorSet::CelebrateChoice(int slot) {
  const auto* director = FloorAnimationDirector::Instance();
  if (!director || floors_.empty()) co_return;
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  // The shader measures positions in the direction of +x and -z.
  float firstPosition = 0, lastPosition = 0;
  for (const RoomFloor& floor : floors_) {
    for (const auto& part : floor.FloorParts) {
      const Box bounds = part->Renderer().mesh->Bounds();
      firstPosition = std::min(firstPosition, bounds.min.x - bounds.max.z);
      lastPosition = std::max(lastPosition, bounds.max.x - bounds.min.z);
      if (!director->ShineEffect.empty()) EmitAllOver(*part, director->ShineEffect, {});
    }
  }
  const MaterialRef floor = Materials[slot];
  if (FloorTransition::IsLawn(*floor)) co_return;  // a lawn only sparkles, without a band of light
  const FloorShine shine(floor);
  co_await Zelbrook::Utils::Tween::Start(
      kShineSeconds, firstPosition, lastPosition + kGlowLength,
      [floor](float position) { floor->sweep = position; }, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
