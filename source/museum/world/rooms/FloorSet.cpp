#include "museum/world/rooms/FloorSet.h"

#include <deque>

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/modelling/parts/ProceduralFloor.h"
#include "museum/world/rooms/FloorSweep.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr double kSecondsForTheLastTiles = 1;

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

}  // namespace Vantorel::Museum
