/*
 * Blends the layers of a level onto a copy of its background, so later layers cover earlier ones.
 */
#include "scenes/LevelPicture.h"

#include "scenes/Colours.h"

namespace ContentBuilder {

Picture LevelPicture::Flattened() const {
  Picture flattened = background;
  for (const Layer& layer : layers) {
    const auto [width, height] = layer.picture.GetSize();
    for (int i = 0; i < width * height; ++i) {
      const int x = i % width, y = i / width;
      const Pixel layerPixel = layer.picture.At(x, y);
      // Nothing is clipped here, so each layer has to lie within the background.
      Pixel& pixelBelow = flattened.At(layer.at.x + x, layer.at.y + y);
      const float opacity = layerPixel.alpha / 255.f;
      pixelBelow = ToPixel(glm::mix(ColourOf(pixelBelow), ColourOf(layerPixel), opacity));
    }
  }
  return flattened;
}

}  // namespace ContentBuilder
