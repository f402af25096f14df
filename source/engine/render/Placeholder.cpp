/*
 * Builds a 2 by 2 texture, filled with a checkerboard in development builds and otherwise left at
 * zero, so fully transparent.
 */
#include "engine/render/Placeholder.h"

namespace Engine {

std::shared_ptr<Texture> PlaceholderTexture() {
  Picture picture(2, 2);
#ifdef QUORVANE_DEVELOPMENT
  const std::array<uint8_t, 16> checks{255, 0, 255, 255, 40, 0, 40, 255, 40, 0, 40, 255, 255, 0, 255, 255};
  std::ranges::copy(checks, picture.pixels.begin());
#endif
  return std::make_shared<Texture>(std::move(picture), false);
}

}  // namespace Engine
