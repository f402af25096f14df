#pragma once

#include "engine/canvas/Graphic.h"

namespace Engine {

// Base class of effects that change the appearance of the graphic on the same node: an image, a text or
// particles. Different effects can be combined. Their fields can be changed at any time, also by animations.
// A disabled effect costs no time.
class GraphicEffect : public Widget, public PixelEffect {
 protected:
  using PixelEffect::PixelEffect;

  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Graphic> graphic_;
};

}  // namespace Engine
