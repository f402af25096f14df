#pragma once

#include "hidden-object/core/levels/LoadedScene.h"

namespace HiddenObject {

enum class Flip { HORIZONTAL, VERTICAL };

// Returns texture coordinates that show the same part of a texture mirrored.
inline Engine::Rect Mirrored(const Engine::Rect& uv, Flip flip) {
  return flip == Flip::HORIZONTAL ? LoadedScene::getUVFlippedH(uv) : LoadedScene::getUVFlippedV(uv);
}

}  // namespace HiddenObject
