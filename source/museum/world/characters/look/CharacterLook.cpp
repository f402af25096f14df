/*
 * Controls how a character is drawn, by writing to the materials of the renderers below its node.
 * OnCreate collects these renderers and particles once and sorts the material slots into body,
 * eyes, brows and mouth, so it has to run before a skin or face can be set. Skin and face calls
 * write textures and offsets straight to those slots. Opacity, tint and room are kept as state
 * instead, and ApplyAppearance passes them to all parts in each late frame.
 */
#include "museum/world/characters/look/CharacterLook.h"

#include "museum/world/characters/look/Figure.h"
#include "museum/world/characters/props/PropDefinition.h"
#include "museum/world/rooms/MuseumBuildingManager.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr int kFramesBetweenRoomChecks = 34;
constexpr int kAtlasRows = 10;
// Sizes are fractions of the atlas: each cell is a tenth of its height, and eyes are twice as wide
// as brows and mouths.
constexpr float kCell = 0.1f, kEyesWidth = 0.2f;

// A single additive material is enough to make the whole renderer count as glowing. Empty material
// slots are skipped.
bool HasGlowingMaterial(const MeshRenderer& renderer) {
  return std::ranges::any_of(renderer.materials, [](const MaterialRef& material) {
    return material && material->blend == Blend::Additive;
  });
}

}  // namespace

void CharacterLook::OnCreate() {
  std::vector<MeshRenderer*> renderers;
  Self().GetAllInChildren(renderers);
  for (MeshRenderer* renderer : renderers) AddPart(*renderer);
  std::vector<SpaceParticles*> particles;
  Self().GetAllInChildren(particles);
  particles_.assign(particles.begin(), particles.end());
  // SetSkin(0) does nothing if there are no skins, so the usual face is set first.
  SetFaceAtlas(FaceAtlas);
  SetSkin(0);
}

void CharacterLook::AddPart(MeshRenderer& renderer) {
  for (size_t index = 0; index < renderer.materials.size(); ++index) {
    const MaterialRef& material = renderer.materials[index];
    if (!material) continue;
    const auto hasInName = [&](const char* word) { return material->name.find(word) != std::string::npos; };
    // The part is added to `parts_` only after this loop, so the current size is the index that it
    // will get.
    const Slot slot{.part = parts_.size(), .index = index};
    if (material == BodyMaterial) {
      body_.push_back(slot);
    } else if (hasInName("-eyes")) {
      eyes_ = slot;
    } else if (hasInName("-brows")) {
      brows_ = slot;
    } else if (hasInName("-mouth")) {
      mouth_ = slot;
    }
  }
  const bool isProp = renderer.Self().GetInParents<PropDefinition>() != nullptr;
  parts_.push_back({.renderer = renderer,
                    .materials = RendererMaterials(renderer),
                    .isProp = isProp,
                    .isGlowing = HasGlowingMaterial(renderer)});
}

void CharacterLook::TweenOpacity(float duration, float end) {
  UpdateTimeOfLastAction();
  opacity_.ChangeTo(end, duration);
  ApplyAppearance();
}

void CharacterLook::FadeIn(float duration) {
  if (!isHiddenForStoryScene_) TweenOpacity(duration, 1);
}

void CharacterLook::ToggleHide(float secondsToFadeOut) {
  isHiddenForStoryScene_ = true;
  FadeOut(secondsToFadeOut);
}

void CharacterLook::ToggleShow(float secondsToFadeIn) {
  // This must come before FadeIn, which does nothing while the flag is set.
  isHiddenForStoryScene_ = false;
  FadeIn(secondsToFadeIn);
}

void CharacterLook::TweenColor(float duration, const Color& end) {
  UpdateTimeOfLastAction();
  color_.ChangeTo(end, duration);
  ApplyAppearance();
}

// An index out of range is ignored, and the current skin stays.
void CharacterLook::SetSkin(int skinIndex) {
  if (skinIndex < 0 || skinIndex >= std::ssize(Skins)) return;
  skinIndex_ = skinIndex;
  for (const Slot slot : body_) SetPartTexture(slot, Skins[skinIndex].Texture);
  SetFaceAtlas(Skins[skinIndex].Face ? Skins[skinIndex].Face : FaceAtlas);
  // An empty name makes the figure return to its own meshes, so clothes of the previous skin don't
  // remain.
  if (auto* figure = Self().Get<Figure>()) figure->Wear(Skins[skinIndex].Shapes);
}

void CharacterLook::SetSkin(const std::string& skinId) {
  const auto skin = std::ranges::find(Skins, skinId, &CharacterSkin::Name);
  if (skin != Skins.end()) return SetSkin(static_cast<int>(skin - Skins.begin()));
  ReportWarning("Failed to set skin '{}' on character {}. Skin does not exist!", skinId, Self().name);
}

void CharacterLook::SetFaceAtlas(const SpriteRef& atlas) {
  for (const auto& feature : {eyes_, brows_, mouth_}) {
    if (feature) SetPartTexture(*feature, atlas);
  }
}

void CharacterLook::SetPartTexture(Slot slot, const SpriteRef& picture) {
  Part& part = parts_[slot.part];
  // Without a picture, the slot keeps the texture that it has.
  if (!picture || !part.renderer) return;
  part.materials.SetTexture(picture->texture, slot.index);
  part.renderer->frame = AtlasFrame::Of(*picture);
}

void CharacterLook::SetEyes(EyeState state) {
  ShowFaceAtlasCell(eyes_, "Eyes", static_cast<int>(state), kEyesWidth);
}

void CharacterLook::SetBrows(BrowState state) {
  ShowFaceAtlasCell(brows_, "Brows", static_cast<int>(state), kCell);
}

void CharacterLook::SetMouth(MouthState state) {
  ShowFaceAtlasCell(mouth_, "Mouth", static_cast<int>(state), kCell);
}

void CharacterLook::ShowFaceAtlasCell(const std::optional<Slot>& eyesBrowsOrMouth, const char* featureName,
                                      int cellIndex, float cellWidth) {
  if (!eyesBrowsOrMouth) return ReportWarning("{} Material Manager not set", featureName);
  // For example, EyeState::Blink is 12, so it is in column 1 and row 2, and the offset is (0.2,
  // -0.2). Rows count downwards, but the texture's vertical coordinate grows upwards, hence the
  // minus sign.
  const Vec2 columnAndRow(cellIndex / kAtlasRows, cellIndex % kAtlasRows);
  parts_[eyesBrowsOrMouth->part].materials.SetOffset(columnAndRow * Vec2(cellWidth, -kCell),
                                                     eyesBrowsOrMouth->index);
}

std::string CharacterLook::LogMaterialManagers() const {
  std::string names;
  for (const Part& part : parts_) {
    for (size_t slot = 0; slot < part.materials.SlotCount(); ++slot)
      names += (names.empty() ? "" : ",") + part.materials.GetMaterialName(slot);
  }
  return names.empty() ? "null" : names;
}

// Forgets the room, since the character may be elsewhere when it is enabled again. OnEnable then
// searches for the room and applies the appearance anew.
void CharacterLook::OnDisable() {
  room_ = nullptr;
  for (Part& part : parts_) part.materials.Reset();
}

void CharacterLook::OnLateFrame() {
  if (GameClock().frame % kFramesBetweenRoomChecks == 0) UpdateRoom();
  ApplyAppearance();
}

void CharacterLook::UpdateRoom() {
  const auto* building = MuseumBuildingManager::Current();
  // At a point outside all rooms, the last room is kept, and so is its darkness.
  if (auto* room = building ? building->GetRoomFromPoint(Self().WorldPosition()) : nullptr) room_ = room;
  ApplyAppearance();  // a new character may be drawn before its first OnLateFrame
}

void CharacterLook::ApplyAppearance() {
  const Appearance body{Opacity(), TintColor(), room_ ? room_->Darkness.Value() : 0};
  const Appearance prop{body.opacity, Color(), body.darkness}, glowingPart{body.opacity, Color(), 0};
  // Glowing is tested first, so a glowing part of a prop isn't darkened either.
  for (Part& part : parts_) part.materials.Update(part.isGlowing ? glowingPart : part.isProp ? prop : body);
  for (const auto& particles : particles_) {
    if (!particles) continue;
    // Only alpha is replaced, so particles keep their own colour.
    particles->color.a = prop.opacity;
    if (!particles->additive) particles->darkness = prop.darkness;
  }
}

}  // namespace Vantorel::Museum
