/*
 * Combines the effects on a graphic into one set of bits, one block of parameters and one texture
 * for the shader.
 */
#include "engine/render/PixelEffects.h"

namespace Engine {

PixelEffectTypes PixelEffects::TypesInUse() const {
  PixelEffectTypes types = 0;
  for (const PixelEffect* effect : effects_) types |= 1u << static_cast<unsigned>(effect->type);
  return types;
}

PixelEffectParameters PixelEffects::Values() const {
  PixelEffectParameters values{};
  for (const PixelEffect* effect : effects_) effect->Write(values, size);
  return values;
}

const Texture* PixelEffects::AdditionalShaderTexture() const {
  for (const PixelEffect* effect : effects_) {
    // The effect added first wins if several have a texture.
    if (const Texture* texture = effect->AdditionalShaderTexture()) return texture;
  }
  return nullptr;
}

}  // namespace Engine
