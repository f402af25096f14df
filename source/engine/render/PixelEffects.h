#pragma once

#include <array>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

class Texture;

// The effects that can change the pixels of a graphic, after its material has determined their colour. They
// are applied in this order. content/shaders/canvas/fragment.glsl implements them, and canvas/effects
// contains a component for each.
enum class PixelEffectType { HueSaturationBrightness, ColorOverlay, Shine, Dissolve };
using PixelEffectTypes = unsigned;  // one bit for each PixelEffectType

// The parameters of all effects, in the format that the shader reads.
struct PixelEffectParameters {
  std::array<Vec4, 3> colorMatrix;
  Vec4 overlay;
  std::array<Vec4, 2> shine;
  std::array<Vec4, 4> dissolve;
};

// An effect on one graphic. Write is called each time the graphic is drawn, so the parameters can change at
// any time.
class PixelEffect {
 public:
  explicit PixelEffect(PixelEffectType type) : type(type) {}
  virtual ~PixelEffect() = default;

  virtual void Write(PixelEffectParameters& parameters, Vec2 graphicSize) const = 0;
  virtual const Texture* AdditionalShaderTexture() const { return nullptr; }

  const PixelEffectType type;
};

// All effects on one graphic. They are applied together, in a separate draw call for this graphic.
class PixelEffects {
 public:
  void Add(const PixelEffect& effect) { effects_.push_back(&effect); }
  void Remove(const PixelEffect& effect) { std::erase(effects_, &effect); }

  // Returns the types of the added effects.
  PixelEffectTypes TypesInUse() const;
  PixelEffectParameters Values() const;
  const Texture* AdditionalShaderTexture() const;

  // The transform from screen pixels to the graphic's rectangle (0 to 1 in x and y), and the rectangle's size
  // in units.
  Affine screenToUnitSquare;
  Vec2 size{1, 1};

 private:
  std::vector<const PixelEffect*> effects_;
};

}  // namespace Engine
