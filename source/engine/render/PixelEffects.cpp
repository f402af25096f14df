#include "engine/render/PixelEffects.h"

namespace Engine {

unsigned PixelEffects::Steps() const {
  unsigned steps = 0;
  for (const PixelEffect* effect : effects_) steps |= 1u << static_cast<unsigned>(effect->step);
  return steps;
}

PixelValues PixelEffects::Values() const {
  PixelValues values{};
  for (const PixelEffect* effect : effects_) effect->Write(values, size);
  return values;
}

const Texture* PixelEffects::ExtraTexture() const {
  for (const PixelEffect* effect : effects_) {
    if (const Texture* texture = effect->ExtraTexture()) return texture;
  }
  return nullptr;
}

}  // namespace Engine
