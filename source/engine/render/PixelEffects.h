#pragma once

#include <array>
#include <vector>

#include "engine/base/Maths.h"

namespace Engine {

class Texture;

// What can be done to the pixels of one graphic after its material has worked them out, in this order.
// content/shaders/canvas has the shader of each, canvas/effects the component.
enum class PixelStep { HueSaturationBrightness, ColorOverlay, Shine, Dissolve };

// The numbers of all steps, as the shaders read them.
struct PixelValues {
  std::array<Vec4, 3> colorMatrix;
  Vec4 overlay;
  std::array<Vec4, 2> shine;
  std::array<Vec4, 4> dissolve;
};

// One step on one graphic. It is asked for its values whenever the graphic is drawn, so they may change
// freely.
class PixelEffect {
 public:
  explicit PixelEffect(PixelStep step) : step(step) {}
  virtual ~PixelEffect() = default;

  virtual void Write(PixelValues& values, Vec2 graphicSize) const = 0;
  virtual const Texture* ExtraTexture() const { return nullptr; }

  const PixelStep step;
};

// All effects on one graphic. They are drawn together, in one call of their own.
class PixelEffects {
 public:
  void Add(const PixelEffect& effect) { effects_.push_back(&effect); }
  void Remove(const PixelEffect& effect) { std::erase(effects_, &effect); }

  // One bit for each kind of step.
  unsigned Steps() const;
  PixelValues Values() const;
  const Texture* ExtraTexture() const;

  // Where the graphic is: from pixels of the screen to 0..1 across its rectangle, and its size in units.
  Affine toGraphic;
  Vec2 size{1, 1};

 private:
  std::vector<const PixelEffect*> effects_;
};

}  // namespace Engine
