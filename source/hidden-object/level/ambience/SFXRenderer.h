#pragma once

#include "engine/canvas/Widget.h"

namespace HiddenObject::sfx {

// Draws the ambient effect that the level's record names over the scene: snow, fog, rays of light, ...
class SFXRenderer : public Engine::Widget {
 public:
  // Covers the effects of a scene, and flips with that scene by itself.
  static SFXRenderer& CreateOver(Engine::RectNode& background);

  void FlipHorizontal();
  void FlipVertical();
  void destroyCurrentSFX();
  void moveSFX2Front();
};

}  // namespace HiddenObject::sfx
