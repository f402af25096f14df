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
  const Picture from = convert2Readable(tex);
  Picture to(from.width, from.height);
  const auto at = [&](int x, int y) { return (static_cast<size_t>(y) * from.width + x) * from.channels; };
  for (int y = 0; y < from.height; ++y) {
    for (int x = 0; x < from.width; ++x) {
      const size_t mirrored =
          direction == Flip::HORIZONTAL ? at(from.width - 1 - x, y) : at(x, from.height - 1 - y);
      std::copy_n(&from.pixels[mirrored], from.channels, &to.pixels[at(x, y)]);
    }
  }
  return std::make_shared<Texture>(std::move(to));
}

}  // namespace HiddenObject
