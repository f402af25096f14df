#include "museum/world/rooms/WallMaterialSet.h"

#include "museum/assets/sheets/RenderingMode.h"
#include "museum/assets/sound/SoundEffectBank.h"
#include "museum/world/rooms/WallAnimationDirector.h"
#include "utils/Tween.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kFaceSlot = 0, kTopSlot = 1;
// The narrow top of a wall shows only a strip of the wallpaper's texture, mirrored. This is the vertical
// scale of the texture there.
constexpr float kTopTextureScale = -0.07f;
// The smallest height of a wall, in units, for which particles are emitted. Walls between the camera and a
// room are lower.
constexpr float kMinHeightForEffect = 2;
constexpr Vec3 kIntoTheRoom{-0.3f, 0, -0.3f};
constexpr float kMinHeight = 2, kSecondsPerUnit = 0.5f;

}  // namespace

void WallMaterialSet::Setup(const SurfaceMaterials& materials) {
  CreateMaterialsLike(*materials.DefaultWallMaterial, *materials.DefaultWallTopMaterial);
}

void WallMaterialSet::Add(const RoomWall& wall) {
  for (const MaterialRef& material : Materials) {
    if (wall.Transparent) SetRenderingMode(*material, RenderingMode::OpaqueFade);
  }
  for (const auto& part : wall.WallParts) {
    part->SetMaterials({Materials.begin(), Materials.end()});
    parts_.push_back(part);
  }
}

void WallMaterialSet::Show(int /*materialSlot*/, const Covering& wallpaper) {
  for (const MaterialPair& pair : {Materials, HighlightedMaterials}) {
    for (const MaterialRef& material : pair) wallpaper.ApplyTo(*material);
  }
  Materials[kTopSlot]->tiling.scale.y = kTopTextureScale;
  if (!originalShader_) return;
  Materials[kFaceSlot]->shader = *std::exchange(originalShader_, std::nullopt);
  Materials[kFaceSlot]->secondTexture.reset();
}

Routine WallMaterialSet::PlayTransition(int /*materialSlot*/, Covering newWallpaper) {
  const auto* director = WallAnimationDirector::Instance();
  if (!director) return {};
  PlayTransitionSound(director->TransitionAudio);
  return RevealWallpaperTopToBottom(newWallpaper, director->TransitionEffect);
}

// Plays the transition with the wallpaper that is already there, so that only the gleam at its edge is
// visible.
Routine WallMaterialSet::PlayEffectOnChosenCovering(int /*materialSlot*/) {
  const auto* director = WallAnimationDirector::Instance();
  if (!director) return {};
  if (auto* bank = SoundEffectBank::Instance(); bank && director->ShineAudio)
    bank->Play(director->ShineAudio);
  return RevealWallpaperTopToBottom({Materials[kFaceSlot]->texture, Materials[kFaceSlot]->tiling},
                                    director->ShineEffect);
}

Routine WallMaterialSet::RevealWallpaperTopToBottom(const Covering& newWallpaper,
                                                    const std::string& particleTemplate) {
  for (const auto& part : parts_) {
    const bool isHighEnoughForParticles = part->Bounds().Size().y >= kMinHeightForEffect;
    if (!particleTemplate.empty() && isHighEnoughForParticles)
      EmitParticlesAllOver(*part, particleTemplate, kIntoTheRoom);
  }
  const MaterialRef wallFace = Materials[kFaceSlot];
  originalShader_ = wallFace->shader;
  *wallFace = *WallAnimationDirector::Instance()->SetupTempMaterial(*wallFace, newWallpaper);
  const auto showNewWallpaperAbove = [wallFace](float height) { wallFace->sweep = height; };
  return Zelbrook::Utils::Tween::Start(Height() * kSecondsPerUnit, 1.f, 0.f, showNewWallpaperAbove);
}

float WallMaterialSet::Height() const {
  Box extent{Vec3(0), kUp * kMinHeight};
  for (const auto& part : parts_) extent = extent.Including(part->Bounds());
  return extent.Size().y;
}

}  // namespace Vantorel::Museum
