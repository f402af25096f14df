#pragma once

#include "engine/base/Maths.h"

namespace HiddenObject {

enum class Flip { HORIZONTAL, VERTICAL };

// The part of a texture that shows the same picture the other way round.
inline Engine::Rect Mirrored(const Engine::Rect& uv, Flip flip) {
  if (flip == Flip::HORIZONTAL) return {uv.Right(), uv.y, -uv.width, uv.height};
  return {uv.x, uv.Top(), uv.width, -uv.height};
}

}  // namespace HiddenObject
