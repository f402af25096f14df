/*
 * Paints a nail and the two cords that run from it to the cord ends, straight into the background.
 * For each pixel near them it computes the distances to the cords and the nail, and turns these
 * into the opacity of four coats of paint. The coats go from back to front, so their order
 * matters.
 */
#include "scenes/Hanger.h"

namespace ContentBuilder {

namespace {

constexpr vec3 cordColour(0.95f, 0.8f, 0.55f), nailColour(0.85f, 0.68f, 0.38f),
    shadowColour(0.05f, 0.03f, 0.03f);
constexpr float cordRadius = 1.4f, nailRadius = 5;

float DistanceToLine(vec2 pixel, vec2 from, vec2 to) {
  const vec2 line = to - from;
  // Clamping keeps the nearest point between the two ends, so the cord doesn't run on past them.
  const float fraction = std::clamp(glm::dot(pixel - from, line) / glm::dot(line, line), 0.f, 1.f);
  return glm::distance(pixel, from + line * fraction);
}

}  // namespace

void DrawHanger(Picture& background, const Painting& painting, const Hanger& hanger) {
  constexpr int margin = 12;
  // The margin leaves room for the lowest shadow: offset 4, nail radius 5 and a fade of 3 make 12.
  const glm::ivec2 low = glm::min(hanger.nail, glm::min(hanger.cordEnds[0], hanger.cordEnds[1])) - margin;
  const glm::ivec2 high = glm::max(hanger.nail, glm::max(hanger.cordEnds[0], hanger.cordEnds[1])) + margin;
  const vec2 nail(hanger.nail);
  // Both distances are measured from the edge, and are negative inside the shape.
  const auto toCord = [&](vec2 pixel) {
    return std::min(DistanceToLine(pixel, nail, hanger.cordEnds[0]),
                    DistanceToLine(pixel, nail, hanger.cordEnds[1])) -
           cordRadius;
  };
  const auto toNail = [&](vec2 pixel) { return glm::distance(pixel, nail) - nailRadius; };
  for (int y = std::max(0, low.y); y < std::min(high.y, levelPictureSize.height); ++y) {
    for (int x = std::max(0, low.x); x < std::min(high.x, levelPictureSize.width); ++x) {
      // Parts of the room nearer than the hanger stay unpainted and so cover it.
      if (painting.DepthAt(x, y) < hanger.depth) continue;
      Pixel& pixel = background.At(x, y);
      const auto mix = [&](vec3 paint, float fraction) {
        pixel = ToPixel(glm::mix(ColourOf(pixel), paint, std::clamp(fraction, 0.f, 1.f)));
      };
      const vec2 at(x, y), offset(2, 4);
      // The side at the upper left is lighter.
      const float relief = 1 - 0.07f * glm::dot(at - nail, vec2(0.6f, 0.8f));
      const float light = 0.45f + 0.8f * hanger.light;
      // The cast shadow has opacity 0.6 and fades to 0 within 3 pixels of the shifted shape.
      mix(shadowColour, 0.6f - 0.2f * std::max(0.f, std::min(toCord(at - offset), toNail(at - offset))));
      mix(cordColour * light, 1 - toCord(at));
      // A dark rim that ends 2 pixels outside the nail. The nail's own coat then covers its inner
      // part.
      mix(shadowColour, 0.6f * (2 - toNail(at)));
      mix(nailColour * light * relief, 1 - toNail(at));
    }
  }
}

}  // namespace ContentBuilder
