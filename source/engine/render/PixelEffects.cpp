#include "engine/render/PixelEffects.h"

namespace Engine {

EnabledPixelSteps PixelEffects::EnabledSteps() const {
  EnabledPixelSteps steps = 0;
  for (const PixelEffect* effect : effects_) steps |= 1u << static_cast<unsigned>(effect->step);
  return steps;
}

PixelEffectParameters PixelEffects::Values() const {
  PixelEffectParameters values{};
  for (const PixelEffect* effect : effects_) effect->Write(values, size);
  return values;
}

const Texture* PixelEffects::AdditionalShaderTexture() const {
  for (const PixelEffect* effect : effects_) {
    if (const Texture* texture = effect->AdditionalShaderTexture()) return texture;
  }
  return nullptr;
}

}  // namespace Engine
