/*
 * Mirrors pictures in two ways: FlipRawImage changes only the texture coordinates of one image,
 * while flipTex reads the pixels and builds a new texture from them.
 */
#include "hidden-object/presentation/kit/TextureUtil.h"

#include "engine/render/Renderer.h"

namespace HiddenObject {

using namespace Engine;

void TextureUtil::FlipRawImage(RawImage& img, Flip direction) {
  if (!img.texture) return ReportWarning("Invalid texture type for {}", img.Self().name);
  img.SetUv(Mirrored(img.uv, direction));
}

Picture TextureUtil::convert2Readable(const Texture& source) {
  return Renderer::Current()->ReadTexture(source);
}

std::shared_ptr<Texture> TextureUtil::flipTex(const Texture& tex, Flip direction) {
  const Picture original = convert2Readable(tex);
  Picture flipped(original.width, original.height);
  const auto indexOf = [&](int x, int y) {
    // The conversion comes first so that the multiplication is not done in int. With a width of 4
    // and 3 channels, pixel (1, 2) starts at index 27.
    return (static_cast<size_t>(y) * original.width + x) * original.channels;
  };
  for (int y = 0; y < original.height; ++y) {
    for (int x = 0; x < original.width; ++x) {
      // In a row 4 pixels wide, x = 0 takes its pixel from 3 and x = 1 from 2. The original stays
      // unchanged, because later steps still read from it.
      const size_t sourceIndex = direction == Flip::HORIZONTAL ? indexOf(original.width - 1 - x, y)
                                                               : indexOf(x, original.height - 1 - y);
      std::copy_n(&original.pixels[sourceIndex], original.channels, &flipped.pixels[indexOf(x, y)]);
    }
  }
  return std::make_shared<Texture>(std::move(flipped));
}

}  // namespace HiddenObject
