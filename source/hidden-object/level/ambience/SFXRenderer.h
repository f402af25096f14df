#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// Draws the ambient effect that the level's record names over the scene: snow, fog, rays of light, ...
class SFXRenderer : public Engine::Widget {
 public:
  // As the last child of the scene's background, which it covers.
  static SFXRenderer& CreateOver(Engine::RectNode& background);

  void FlipHorizontal();
  void FlipVertical();
  void destroyCurrentSFX();
  void moveSFX2Front();
};

}  // namespace HiddenObject::sfx
