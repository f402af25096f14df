#pragma once

#include "engine/canvas/Graphic.h"

namespace Engine {

// Base of the small effects that change how the graphic beside them looks: an image, a text, particles.
// Different ones go together. Their fields may be changed at any time, by motions too, and a disabled one
// costs nothing.
class GraphicEffect : public Widget, public PixelEffect {
 protected:
  using PixelEffect::PixelEffect;

  void OnEnable() override;
  void OnDisable() override;

 private:
  Ref<Graphic> graphic_;
};

}  // namespace Engine
