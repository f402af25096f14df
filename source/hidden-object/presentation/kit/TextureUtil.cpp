#include "hidden-object/presentation/kit/TextureUtil.h"

namespace HiddenObject {

using namespace Engine;

void TextureUtil::FlipRawImage(RawImage& img, Flip direction) {
  if (!img.texture) return ReportWarning("Invalid texture type for {}", img.Self().name);
  const Rect uv = img.uv;
  img.SetUv(direction == Flip::HORIZONTAL ? Rect{uv.Right(), uv.y, -uv.width, uv.height}
                                          : Rect{uv.x, uv.Top(), uv.width, -uv.height});
}

}  // namespace HiddenObject
