#include "museum/world/rooms/WallSet.h"

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/world/rooms/WallAnimationDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kFace = 0, kTop = 1;
// Fraction of the wallpaper's height that is visible on top of the wall.
constexpr float kStripOnTop = -0.07f;
// The smallest height of a wall, in units, for which particles are emitted. Walls between the camera and a
// room are lower.
constexpr float kLeastSeen = 2;
constexpr Vec3 kIntoTheRoom{-0.3f, 0, -0.3f};
constexpr float kLeastHeight = 2, kSecondsPerUnit = 0.5f;

}  // namespace

void WallSet::Setup(const SurfaceMaterials& materials) {
  MakeMaterials(*materials.DefaultWallMaterial, *materials.DefaultWallTopMaterial);
}

void WallSet::Add(const RoomWall& wall) {
  for (const MaterialRef& material : Materials) {
    if (wall.Transparent) SetRenderingMode(*material, RenderingMode::OpaqueFade);
  }
  for (const auto& part : wall.WallParts) {
    part->SetMaterials({Materials.begin(), Materials.end()});
    parts_.push_back(part);
  }
}

void WallSet::Show(int /*slot*/, const Covering& covering) {
  for (const Pair& pair : {Materials, HighlightedMaterials}) {
    for (const MaterialRef& material : pair) covering.PutOn(*material);
  }
  Materials[kTop]->tiling.scale.y = kStripOnTop;
  if (!restingShader_) return;
  Materials[kFace]->shader = *std::exchange(restingShader_, std::nullopt);
  Materials[kFace]->secondTexture.reset();
}

Routine WallSet::Sweep(int /*slot*/, Covering covering) {
  const auto* director = WallAnimationDirector::Instance();
  if (!director) return {};
  PlayTransitionSound(director->TransitionAudio);
  return RunDown(covering, director->TransitionEffect);
}

// Plays the transition with the wallpaper that is already there, so that only the gleam at its edge is
// visible.
Routine WallSet::Admire(int /*slot*/) {
  const auto* director = WallAnimationDirector::Instance();
  if (!director) return {};
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  return RunDown({Materials[kFace]->texture, Materials[kFace]->tiling}, director->ShineEffect);
}

Routine WallSet::RunDown(const Covering& covering, const std::string& effect) {
  for (const auto& part : parts_) {
    if (!effect.empty() && part->Bounds().Size().y >= kLeastSeen) Scatter(*part, effect, kIntoTheRoom);
  }
  const MaterialRef face = Materials[kFace];
  restingShader_ = face->shader;
  *face = *WallAnimationDirector::Instance()->SetupTempMaterial(*face, covering);
  return Zelbrook::Utils::Tween::Start(Height() * kSecondsPerUnit, 1.f, 0.f,
                                       [face](float height) { face->sweep = height; });
}

float WallSet::Height() const {
  Box extent{Vec3(0), kUp * kLeastHeight};
  for (const auto& part : parts_) extent = extent.Including(part->Bounds());
  return extent.Size().y;
}

}  // namespace Vantorel::Museum
