#pragma once

#include "engine/space/MeshRenderer.h"

namespace Vantorel::Museum {

// How a piece of furniture or a character is shown at the moment.
struct Appearance {
  float opacity = 1;
  Engine::Color color;
  float darkness = 0;  // of the room around it
};

// Fades, tints, darkens and stencils what one renderer shows. Its materials stay shared with all that look
// alike: it has copies only while a solid fades or a stencil is on, and for the slots that it has changed.
//
//   MaterialSwitch body(renderer);
//   body.Update({.opacity = 0.5f, .darkness = room.Darkness.Value()});
class MaterialSwitch {
 public:
  // The renderer's materials and tint as they are now are its resting look.
  explicit MaterialSwitch(Engine::MeshRenderer& renderer);

  // Cheap enough for every frame. What can't be seen is not drawn.
  void Update(const Appearance& appearance);
  void Reset() { Update({}); }

  void SetMaterial(Engine::MaterialRef material, size_t slot = 0);
  // These two concern this renderer alone.
  void SetTexture(std::shared_ptr<Engine::Texture> texture, size_t slot = 0);
  void SetOffset(Engine::Vec2 offset, size_t slot = 0);

  void EnableStencil(int stencilMask, Engine::Comparison stencilCompare);
  void DisableStencil() { EnableStencil(0, Engine::Comparison::Disabled); }

  size_t SlotCount() const { return slots_.size(); }
  // "null" for a slot without a material.
  std::string GetMaterialName(size_t slot = 0) const;

 private:
  struct Slot {
    Engine::MaterialRef resting;
    bool isOwn = false;
    Engine::MaterialRef variant;
  };

  Engine::MeshMaterial* OwnMaterial(size_t slot);
  const Engine::MaterialRef& MaterialToShow(Slot& slot) const;
  void ShowMaterials();

  Engine::Ref<Engine::MeshRenderer> renderer_;
  Engine::Color restingTint_;
  std::vector<Slot> slots_;
  Engine::Stencil stencil_;
  bool isFaded_ = false;
};

}  // namespace Vantorel::Museum
