#pragma once

#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// The current appearance of a piece of furniture or a character.
struct Appearance {
  float opacity = 1;
  Engine::Color color;
  float darkness = 0;  // darkness of the surrounding room
};

// Changes the opacity, tint, darkness and stencil of one MeshRenderer. Its materials stay shared with other
// renderers as far as possible. A material is copied if SetTexture or SetOffset changes it. It is also copied
// while a stencil is on, or while an opaque object fades.
class RendererMaterials {
 public:
  // The current materials and tint of the renderer become its normal appearance.
  explicit RendererMaterials(Engine::MeshRenderer& renderer);

  // Fast enough to be called in every frame. Disables the renderer while nothing of it would be visible.
  void Update(const Appearance& appearance);
  // Undoes the changes that Update has made. Changes by the functions below stay.
  void Reset() { Update({}); }

  void SetMaterial(Engine::MaterialRef material, size_t slot = 0);
  // These two functions don't affect other renderers with the same material.
  void SetTexture(std::shared_ptr<Engine::Texture> texture, size_t slot = 0);
  void SetOffset(Engine::Vec2 textureOffset, size_t slot = 0);

  void EnableStencil(int stencilMask, Engine::Comparison stencilCompare);
  void DisableStencil() { EnableStencil(0, Engine::Comparison::Disabled); }

  size_t SlotCount() const { return slots_.size(); }
  // Returns "null" for a slot without a material.
  std::string GetMaterialName(size_t slot = 0) const;

 private:
  struct Slot;

  Engine::MeshMaterial* EditableMaterial(size_t slot);
  const Engine::MaterialRef& MaterialToShow(Slot& slot) const;
  void ApplyMaterialsToRenderer();

  struct Slot {
    Engine::MaterialRef original;
    bool isCopy = false;
    Engine::MaterialRef variant;
  };
  Engine::Ref<Engine::MeshRenderer> renderer_;
  Engine::Color originalTint_;
  std::vector<Slot> slots_;
  Engine::Stencil stencil_;
  bool isFaded_ = false;
};

}  // namespace Vantorel::Museum
