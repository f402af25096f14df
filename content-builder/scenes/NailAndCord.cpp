/*
 * Paints a cord from a nail to two points, with a shadow, directly into the background picture.
 * Each pixel in a box around the three points is first compared with the room's depth. If nothing
 * there is nearer to the camera, its distances to cord, nail and shadow become opacities, which
 * are blended in from back to front.
 */
#include "scenes/NailAndCord.h"

namespace ContentBuilder {

namespace {

constexpr vec3 cordColour(0.95f, 0.8f, 0.55f), nailColour(0.85f, 0.68f, 0.38f),
    shadowColour(0.05f, 0.03f, 0.03f);
constexpr float cordRadius = 1.4f, nailRadius = 5;  // in pixels

float DistanceToLine(vec2 pixel, vec2 lineStart, vec2 lineEnd) {
  const vec2 line = lineEnd - lineStart;
  // Clamping the fraction keeps the nearest point between both ends, so the cord doesn't continue
  // beyond the nail or the item.
  const float fraction = std::clamp(glm::dot(pixel - lineStart, line) / glm::dot(line, line), 0.f, 1.f);
  return glm::distance(pixel, lineStart + line * fraction);
}

// These functions return the distance in pixels to the edge of the cord or the nail. It is negative on the
// cord or the nail.
float DistanceToCord(vec2 pixel, const NailAndCord& nailAndCord) {
  const vec2 nail(nailAndCord.nail);
  return std::min(DistanceToLine(pixel, nail, nailAndCord.cordEnds[0]),
                  DistanceToLine(pixel, nail, nailAndCord.cordEnds[1])) -
         cordRadius;
}
float DistanceToNail(vec2 pixel, const NailAndCord& nailAndCord) {
  return glm::distance(pixel, vec2(nailAndCord.nail)) - nailRadius;
}

// Callers may pass opacities outside 0 to 1, which result directly from distances; they are
// clamped here.
void BlendInto(Pixel& pixel, vec3 colour, float opacity) {
  pixel = ToPixel(glm::mix(ColourOf(pixel), colour, std::clamp(opacity, 0.f, 1.f)));
}

void DrawOnPixel(Pixel& pixel, vec2 position, const NailAndCord& nailAndCord) {
  const float distanceToCord = DistanceToCord(position, nailAndCord);
  const float distanceToNail = DistanceToNail(position, nailAndCord);
  const vec2 shadowOffset(2, 4);
  // Looking up the shape at the shifted-back position moves the shadow 2 pixels right and 4 down.
  const float distanceToShadow = std::min(DistanceToCord(position - shadowOffset, nailAndCord),
                                          DistanceToNail(position - shadowOffset, nailAndCord));
  // The shadow has opacity 0.6 up to its edge and vanishes 3 pixels outside it.
  const float shadowOpacity = 0.6f - 0.2f * std::max(0.f, distanceToShadow);
  // The distances are negative on the cord and on the nail. Edges fade out over one pixel.
  const float cordOpacity = 1 - distanceToCord, nailOpacity = 1 - distanceToNail;
  // The outline vanishes 2 pixels outside the nail. Inside the nail it is strong too, but the nail
  // is painted over it.
  const float nailOutlineOpacity = 0.6f * (2 - distanceToNail);

  const float light = 0.45f + 0.8f * nailAndCord.brightnessOfSurroundings;
  const vec2 towardsLowerRight(0.6f, 0.8f);
  // The factor is 1 at the centre, 0.65 at the lower right edge 5 pixels away, and 1.35 at the
  // opposite edge.
  const float darkerAtLowerRight = 1 - 0.07f * glm::dot(position - vec2(nailAndCord.nail), towardsLowerRight);
  BlendInto(pixel, shadowColour, shadowOpacity);
  BlendInto(pixel, cordColour * light, cordOpacity);
  BlendInto(pixel, shadowColour, nailOutlineOpacity);
  BlendInto(pixel, nailColour * light * darkerAtLowerRight, nailOpacity);
}

}  // namespace

void DrawNailAndCord(Picture& background, const RoomPicture& roomPicture, const NailAndCord& nailAndCord) {
  // The shadow of the nail reaches farthest: 4 pixels of offset, 5 of radius and 3 of fading make
  // 12. Larger values there need a larger margin.
  constexpr int margin = 12;
  const auto& [cordEnd1, cordEnd2] = nailAndCord.cordEnds;
  const glm::ivec2 low = glm::min(nailAndCord.nail, glm::min(cordEnd1, cordEnd2)) - margin;
  const glm::ivec2 high = glm::max(nailAndCord.nail, glm::max(cordEnd1, cordEnd2)) + margin;
  for (int y = std::max(0, low.y); y < std::min(high.y, levelPictureSize.height); ++y) {
    for (int x = std::max(0, low.x); x < std::min(high.x, levelPictureSize.width); ++x) {
      const bool isBehindFurniture = roomPicture.DepthAt(x, y) < nailAndCord.depth;
      if (!isBehindFurniture) DrawOnPixel(background.At(x, y), vec2(x, y), nailAndCord);
    }
  }
}

}  // namespace ContentBuilder
