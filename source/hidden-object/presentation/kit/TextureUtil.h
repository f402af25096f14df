#pragma once

#include "engine/canvas/RawImage.h"
#include "engine/render/Texture.h"
#include "hidden-object/core/levels/Flip.h"

namespace HiddenObject {

// Mirrors pictures.
struct TextureUtil {
  using Flip = HiddenObject::Flip;

  // No copy is made: the texture is read the other way round.
  static void FlipRawImage(Engine::RawImage& img, Flip direction);

  // These fetch the pixels back from the graphics card, which needs a window and is slow.
  static Engine::Picture convert2Readable(const Engine::Texture& source);
  static std::shared_ptr<Engine::Texture> flipTex(const Engine::Texture& tex, Flip direction);

  // Spare: nothing calls these at present.
  static std::shared_ptr<Engine::Texture> FlipTexture(const Engine::Texture& tex) {
    return flipTex(tex, Flip::HORIZONTAL);
  }
};

}  // namespace HiddenObject
