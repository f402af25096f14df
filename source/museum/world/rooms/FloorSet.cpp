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
constexpr float kSecondsOfShine = 1.8f, kWake = 6;  // tiles that still glow behind the light

// For as long as it exists, all that has the material shines wherever its sweep comes.
class Shine {
 public:
  explicit Shine(MaterialRef floor) : floor_(std::move(floor)), resting_(floor_->shader) {
    floor_->shader = "shine";
    floor_->secondTexture = floor_->texture;  // or the shader wouldn't get the mesh's own coordinates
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
  // From here on the covers of other sweeps must not bring the old flooring back.
  covering.PutOn(*Materials[slot]);
  co_await Seconds{kSecondsForTheLastTiles};
}

Routine FloorSet::Admire(int slot) {
  const auto* director = FloorAnimationDirector::Instance();
  if (!director || floors_.empty()) co_return;
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  // As the shader counts: towards +x, and the other way along z.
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
  if (FloorSweep::IsLawn(*floor)) co_return;  // it only sparkles
  const Shine shine(floor);
  co_await Zelbrook::Utils::Tween::Start(
      kSecondsOfShine, first, last + kWake, [floor](float place) { floor->sweep = place; }, {}, Ease::Linear);
}

}  // namespace Vantorel::Museum
