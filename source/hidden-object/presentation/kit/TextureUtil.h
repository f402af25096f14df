#pragma once

#include "engine/canvas/RawImage.h"

namespace HiddenObject {

// Mirrors pictures. No copy is drawn: the picture is read the other way round.
struct TextureUtil {
  enum class Flip { HORIZONTAL, VERTICAL };

  static void FlipRawImage(Engine::RawImage& img, Flip direction);
};

}  // namespace HiddenObject
