#pragma once

#include "hidden-object/core/levels/LoadedScene.h"

namespace HiddenObject {

enum class Flip { HORIZONTAL, VERTICAL };

// The part of a texture that shows the same picture the other way round.
inline Engine::Rect Mirrored(const Engine::Rect& uv, Flip flip) {
  return flip == Flip::HORIZONTAL ? LoadedScene::getUVFlippedH(uv) : LoadedScene::getUVFlippedV(uv);
}

}  // namespace HiddenObject
