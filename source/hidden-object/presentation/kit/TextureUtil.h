#pragma once

#include "engine/canvas/RawImage.h"
#include "engine/render/Texture.h"
#include "hidden-object/core/levels/Flip.h"

namespace HiddenObject {

// Functions that mirror pictures and read their pixels.
struct TextureUtil {
  using Flip = HiddenObject::Flip;

  // Mirrors the image by its texture coordinates, without a copy of the texture.
  static void FlipRawImage(Engine::RawImage& img, Flip direction);

  // The next two functions read the pixels back from the graphics card. That is slow and works only with a
  // window.
  static Engine::Picture convert2Readable(const Engine::Texture& source);
  static std::shared_ptr<Engine::Texture> flipTex(const Engine::Texture& tex, Flip direction);

  // Spare: not called in this repository, but code outside it may use this function.
  static std::shared_ptr<Engine::Texture> FlipTexture(const Engine::Texture& textureToMirrorHorizontally) {
    return flipTex(textureToMirrorHorizontally, Flip::HORIZONTAL);
  }
};

}  // namespace HiddenObject
