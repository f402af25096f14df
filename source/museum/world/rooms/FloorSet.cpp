#include "museum/world/rooms/FloorSet.h"

#include <deque>

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/world/rooms/FloorSweep.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsForTheLastTiles = 1;
// kWake is how far the floor still glows behind the band of light, in tiles.
constexpr float kSecondsOfShine = 1.8f, kWake = 6;

// While this object exists, a band of light is visible on everything that has the material. The material's
// `sweep` is the position of the band.
class Shine {
 public:
  explicit Shine(MaterialRef floor) : floor_(std::move(floor)), resting_(floor_->shader) {
    floor_->shader = "shine";
    // Without a second texture, the shader doesn't get the mesh's own coordinates.
    floor_->secondTexture = floor_->texture;
  }
  ~Shine() {
    floor_->shader = resting_;
    floor_->secondTexture.reset();
  }
  Shine(const Shine&) = delete;
  Shine& operator=(const Shine&) = delete;

 private:
  MaterialRef floor_;
  std::string resting_;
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
  covering.PutOn(*Materials[slot]);
  covering.PutOn(*HighlightedMaterials[slot]);
  Materials[slot]->stencil = {};
}

Routine FloorSet::Sweep(int slot, Covering covering) {
  auto* director = FloorAnimationDirector::Instance();
  if (!director || !director->StencilCoverTemplate) co_return;
  PlayTransitionSound(director->TransitionAudio);

  const MaterialRef incoming = Materials[slot]->Copy();
  covering.PutOn(*incoming);
  incoming->stencil = {FloorDitheredStencilCover::kMark, Comparison::NotEqual};
  Materials[slot]->stencil = {FloorDitheredStencilCover::kMark, Comparison::Equal};

  std::deque<FloorSweep> sweeps;
  float duration = 0;
  for (const RoomFloor& floor : floors_) {
    for (const auto& part : floor.FloorParts) {
      sweeps.emplace_back(part->Renderer(), slot, incoming, *director->GetStencilCover(),
                          FloorSweep::Style{!floor.NoStencil, !floor.NoTileDropAnimation});
      duration = std::max(duration, sweeps.back().Duration());
    }
  }
  const auto showAt = [&sweeps](float seconds) {
    for (FloorSweep& sweep : sweeps) sweep.ShowAt(seconds);
  };
  co_await Zelbrook::Utils::Tween::Start(duration, 0.f, duration, showAt, {}, Ease::Linear);
  // The old material is also visible where the covers of other transitions leave their mark. So it must show
  // the new flooring from now on.
  covering.PutOn(*Materials[slot]);
  co_await Seconds{kSecondsForTheLastTiles};
}

Routine FloorSet::Admire(int slot) {
  const auto* director = FloorAnimationDirector::Instance();
  if (!director || floors_.empty()) co_return;
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  // The shader measures positions in the direction of +x and -z.
  float first = 0, last = 0;
  for (const RoomFloor& floor : floors_) {
    for (const auto& part : floor.FloorParts) {
      const Box bounds = part->Renderer().mesh->Bounds();
      first = std::min(first, bounds.min.x - bounds.max.z);
      last = std::max(last, bounds.max.x - bounds.min.z);
      if (!director->ShineEffect.empty()) Scatter(*part, director->ShineEffect, {});
    }
  }
  const MaterialRef floor = Materials[slot];
  if (FloorSweep::IsLawn(*floor)) co_return;  // a lawn only sparkles, without a band of light
  const Shine shine(floor);
  co_await Zelbrook::Utils::Tween::Start(
      kSecondsOfShine, first, last + kWake, [floor](float place) { floor->sweep = place; }, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
