/*
 * Draws an item flat, then shades it as a rounded body under one fixed light. Its alpha drives the
 * shading: blurred widely it gives the relief, blurred slightly it finds the rim to darken.
 */
#include "scenes/TrayPicture.h"

namespace ContentBuilder {

namespace {

constexpr float longerSide = 144;                   // in pixels
constexpr int margin = 2, widthOfRoundedEdges = 9;  // in pixels
constexpr vec3 towardsLight(-0.35f, 0.65f, 0.67f);

Grid<float> AlphaOf(const LinearColourPicture& picture) {
  Grid<float> alpha(picture.GetSize());
  alpha.ForEach([&](int x, int y, float& value) { value = picture.At(x, y).a; });
  return alpha;
}

// Rows count downwards, so the y difference is lower minus upper. Thus the upper edges of an item
// face up, towards the light.
vec3 NormalOfSurface(const Grid<float>& heights, int x, int y) {
  return glm::normalize(vec3(heights.AtClamped(x - 1, y) - heights.AtClamped(x + 1, y),
                             heights.AtClamped(x, y + 1) - heights.AtClamped(x, y - 1), 0.07f));
}

}  // namespace

Picture PaintItemForSearchTray(const HiddenItem& hiddenItem) {
  const vec2 proportions = hiddenItem.Proportions();
  // The longer side gets all 144 pixels, so proportions of 1 to 2 give 72 by 144.
  const vec2 sizePixels = glm::round(proportions * (longerSide / std::max(proportions.x, proportions.y)));
  const LinearColourPicture flatItem =
      hiddenItem.Paint({static_cast<int>(sizePixels.x), static_cast<int>(sizePixels.y)}, margin);
  const Grid<float> alpha = AlphaOf(flatItem), softAlpha = alpha.Blurred(1);
  // The blurred outline serves as the height of the surface, so that the item looks round.
  const Grid<float> heights = alpha.Blurred(widthOfRoundedEdges);

  Picture picture(flatItem.GetSize());
  flatItem.ForEach([&](int x, int y, vec4 colour) {
    // Besides saving work, this keeps the division by alpha below from dividing by zero.
    if (colour.a <= 0) return;
    // Flat parts get 0.62 + 0.5 * 0.67, about 0.96.
    const float light = 0.62f + 0.5f * std::max(0.f, glm::dot(NormalOfSurface(heights, x, y), towardsLight));
    const float darkOutline = glm::mix(0.5f, 1.f, glm::smoothstep(0.45f, 0.8f, softAlpha.At(x, y)));
    const vec3 litColour = vec3(colour) / colour.a * light * darkOutline;
    picture.At(x, y) = ToPixel(glm::sqrt(litColour), colour.a);
  });
  picture.SpreadColoursToTransparentPixels();
  return picture;
}

}  // namespace ContentBuilder
