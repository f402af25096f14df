/*
 * Holds the resting materials of one renderer in slots and decides for each slot whether the
 * renderer gets the resting material or a changed variant of it. The setters alter a slot or the
 * stencil and then call ShowMaterials, which asks MaterialToShow about each slot. Update writes
 * tint, opacity and darkness straight to the renderer, and calls ShowMaterials only around a fade
 * or while a stencil is on.
 */
#include "museum/world/materials/MaterialSwitch.h"

#include "museum/assets/sheets/RenderingMode.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kHiddenBelow = 0.01f, kFadedBelow = 0.95f;

}  // namespace

MaterialSwitch::MaterialSwitch(MeshRenderer& renderer) : renderer_(renderer), restingTint_(renderer.tint) {
  for (const MaterialRef& material : renderer.materials) slots_.push_back({material});
}

void MaterialSwitch::Update(const Appearance& appearance) {
  if (!renderer_) return;
  renderer_->SetEnabled(appearance.opacity >= kHiddenBelow && appearance.color.a >= kHiddenBelow);
  renderer_->tint = restingTint_ * appearance.color;
  renderer_->opacity = appearance.opacity;
  renderer_->darkness = appearance.darkness;
  // The first update after a fade must still call ShowMaterials, because that call puts the
  // resting materials back. Alpha and opacity count together: 0.97 for both gives about 0.94,
  // which is below 0.95 and so a fade.
  const bool wasFaded = std::exchange(isFaded_, appearance.color.a * appearance.opacity < kFadedBelow);
  const bool isAtRest = !isFaded_ && !wasFaded && stencil_.comparison == Comparison::Disabled;
  if (!isAtRest) ShowMaterials();
}

void MaterialSwitch::SetMaterial(MaterialRef material, size_t slot) {
  if (slot >= slots_.size()) slots_.resize(slot + 1);
  // Replacing the whole slot also clears isOwn, so a later SetTexture copies the new material
  // before changing it.
  slots_[slot] = {std::move(material)};
  ShowMaterials();
}

void MaterialSwitch::SetTexture(std::shared_ptr<Texture> texture, size_t slot) {
  if (MeshMaterial* material = OwnMaterial(slot)) material->texture = std::move(texture);
  ShowMaterials();
}

void MaterialSwitch::SetOffset(Vec2 offset, size_t slot) {
  if (MeshMaterial* material = OwnMaterial(slot)) material->tiling.offset = offset;
  ShowMaterials();
}

void MaterialSwitch::EnableStencil(int stencilMask, Comparison stencilCompare) {
  stencil_ = {stencilMask, stencilCompare};
  ShowMaterials();
}

std::string MaterialSwitch::GetMaterialName(size_t slot) const {
  return slot < slots_.size() && slots_[slot].resting ? slots_[slot].resting->name : "null";
}

MeshMaterial* MaterialSwitch::OwnMaterial(size_t slot) {
  if (slot >= slots_.size() || !slots_[slot].resting) return nullptr;
  if (!std::exchange(slots_[slot].isOwn, true)) slots_[slot].resting = slots_[slot].resting->Copy();
  return slots_[slot].resting.get();
}

// The variant is copied again each time, because a sprite sheet may change the texture of the resting
// material.
const MaterialRef& MaterialSwitch::MaterialToShow(Slot& slot) const {
  if (!slot.resting) return slot.resting;
  const bool mustBlend = isFaded_ && slot.resting->queue == MeshMaterial::kOpaqueQueue;
  const bool isStencilled = stencil_.comparison != Comparison::Disabled;
  if (!mustBlend && !isStencilled) return slot.resting;

  // The variant object is kept between calls, so ShowMaterials finds the same pointer and needn't
  // assign it again.
  if (!slot.variant) slot.variant = std::make_shared<MeshMaterial>();
  *slot.variant = *slot.resting;
  if (mustBlend) SetRenderingMode(*slot.variant, RenderingMode::OpaqueFade);
  if (isStencilled) slot.variant->stencil = stencil_;
  return slot.variant;
}

void MaterialSwitch::ShowMaterials() {
  if (!renderer_) return;
  auto& shown = renderer_->materials;
  // The list only grows here, so materials beyond the slots stay.
  if (shown.size() < slots_.size()) shown.resize(slots_.size());
  for (size_t i = 0; i < slots_.size(); ++i) {
    if (const MaterialRef& wanted = MaterialToShow(slots_[i]); shown[i] != wanted) shown[i] = wanted;
  }
}

}  // namespace Vantorel::Museum
