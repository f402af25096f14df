#include "scenes/LevelPicture.h"

#include "scenes/Colours.h"

namespace ContentBuilder {

Picture LevelPicture::Flattened() const {
  Picture whole = background;
  for (const Layer& layer : layers) {
    const auto [width, height] = layer.picture.GetSize();
    for (int i = 0; i < width * height; ++i) {
      const Pixel pixel = layer.picture.At(i % width, i / width);
      Pixel& below = whole.At(layer.at.x + i % width, layer.at.y + i / width);
      below = ToPixel(glm::mix(ColourOf(below), ColourOf(pixel), pixel.alpha / 255.f));
    }
  }
  return whole;
}

}  // namespace ContentBuilder
