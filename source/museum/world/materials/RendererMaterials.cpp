/*
 * Separates what a renderer normally shows from what it shows right now. The originals are taken
 * from the renderer at construction and stored in slots_, and the functions that change a slot or
 * the stencil pass the result on through ApplyMaterialsToRenderer. Update does this only when a
 * fade or a stencil is involved, since otherwise the originals are already in place. If renderer_
 * is null, the slots still accept changes, but nothing is shown.
 */
#include "museum/world/materials/RendererMaterials.h"

#include "museum/assets/sheets/RenderingMode.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kMinVisibleOpacity = 0.01f, kMinSolidOpacity = 0.95f;

}  // namespace

RendererMaterials::RendererMaterials(MeshRenderer& renderer)
    : renderer_(renderer), originalTint_(renderer.tint) {
  for (const MaterialRef& material : renderer.materials) slots_.push_back({material});
}

void RendererMaterials::Update(const Appearance& appearance) {
  if (!renderer_) return;
  // Each value is tested alone, not their product: an opacity and an alpha of 0.05 multiply to
  // 0.0025, yet the renderer stays enabled.
  renderer_->SetEnabled(appearance.opacity >= kMinVisibleOpacity && appearance.color.a >= kMinVisibleOpacity);
  // Starts from the stored tint, not from the renderer's current one, so that the colors of
  // repeated calls don't accumulate.
  renderer_->tint = originalTint_ * appearance.color;
  renderer_->opacity = appearance.opacity;
  renderer_->darkness = appearance.darkness;
  const bool wasFaded = std::exchange(isFaded_, appearance.color.a * appearance.opacity < kMinSolidOpacity);
  const bool usesOriginalMaterials = !isFaded_ && !wasFaded && stencil_.comparison == Comparison::Disabled;
  if (!usesOriginalMaterials) ApplyMaterialsToRenderer();
}

void RendererMaterials::SetMaterial(MaterialRef material, size_t slot) {
  if (slot >= slots_.size()) slots_.resize(slot + 1);
  slots_[slot] = {std::move(material)};
  ApplyMaterialsToRenderer();
}

void RendererMaterials::SetTexture(std::shared_ptr<Texture> texture, size_t slot) {
  if (MeshMaterial* material = EditableMaterial(slot)) material->texture = std::move(texture);
  ApplyMaterialsToRenderer();
}

void RendererMaterials::SetOffset(Vec2 textureOffset, size_t slot) {
  if (MeshMaterial* material = EditableMaterial(slot)) material->tiling.offset = textureOffset;
  ApplyMaterialsToRenderer();
}

void RendererMaterials::EnableStencil(int stencilMask, Comparison stencilCompare) {
  stencil_ = {stencilMask, stencilCompare};
  ApplyMaterialsToRenderer();
}

std::string RendererMaterials::GetMaterialName(size_t slot) const {
  return slot < slots_.size() && slots_[slot].original ? slots_[slot].original->name : "null";
}

MeshMaterial* RendererMaterials::EditableMaterial(size_t slot) {
  if (slot >= slots_.size() || !slots_[slot].original) return nullptr;
  // Copies at the first change only. Later calls find isCopy set and edit the same copy, so
  // earlier changes to it are kept.
  if (!std::exchange(slots_[slot].isCopy, true)) slots_[slot].original = slots_[slot].original->Copy();
  return slots_[slot].original.get();
}

// Returns the original material. While a stencil is on or an opaque object fades, returns a changed copy (the
// variant) instead. The copy is updated in each call, because a sprite sheet may have changed the original's
// texture.
const MaterialRef& RendererMaterials::MaterialToShow(Slot& slot) const {
  if (!slot.original) return slot.original;
  // A material outside the opaque queue gets no variant for a fade, so the original itself stays
  // in the renderer unless a stencil is on.
  const bool mustBlend = isFaded_ && slot.original->queue == MeshMaterial::kOpaqueQueue;
  const bool isStencilled = stencil_.comparison != Comparison::Disabled;
  if (!mustBlend && !isStencilled) return slot.original;

  if (!slot.variant) slot.variant = std::make_shared<MeshMaterial>();
  *slot.variant = *slot.original;
  if (mustBlend) SetRenderingMode(*slot.variant, RenderingMode::OpaqueFade);
  if (isStencilled) slot.variant->stencil = stencil_;
  return slot.variant;
}

void RendererMaterials::ApplyMaterialsToRenderer() {
  if (!renderer_) return;
  auto& materials = renderer_->materials;
  if (materials.size() < slots_.size()) materials.resize(slots_.size());
  for (size_t i = 0; i < slots_.size(); ++i) {
    const MaterialRef& material = MaterialToShow(slots_[i]);
    if (materials[i] != material) materials[i] = material;
  }
}

}  // namespace Vantorel::Museum
