/*
 * Casts one parallel ray per pixel along the negative z axis, shades what it hits and notes the
 * depth. A second pass then darkens places where the depth jumps. That pass reads the depths of
 * neighbouring pixels, so it can only start once the first has filled the whole grid.
 */
#include "scenes/ModelPicture.h"

#include "scenes/Shading.h"

namespace ContentBuilder {

namespace {

// Draws a dark outline around each part of the model that is in front of another part, as in the pictures of
// the rooms.
void DrawOutlines(LinearColourPicture& picture, const Grid<float>& depths) {
  constexpr int outlineWidth = 2;
  picture.ForEach([&](int x, int y, vec4& colour) {
    // The background's depth of -1 can't raise this maximum, so the silhouette of the model gets
    // no outline from it.
    const float farthestNearby =
        std::max({depths.AtClamped(x - outlineWidth, y), depths.AtClamped(x + outlineWidth, y),
                  depths.AtClamped(x, y - outlineWidth), depths.AtClamped(x, y + outlineWidth)});
    // Only the nearer side of a jump has a positive difference and turns dark. Depths are
    // fractions of the visible width: with 1 m visible, the outline starts at a jump of 3 cm and
    // is full from 6 cm.
    const float outline = glm::smoothstep(0.03f, 0.06f, farthestNearby - depths.At(x, y));
    colour *= vec4(vec3(1 - 0.6f * outline), 1);
  });
}

constexpr vec3 viewDirection(0, 0, -1);

vec4 ColourOfSurface(const Hit& surface, vec3 position, const Room& room,
                     const IncomingLight& incomingLight) {
  const vec3 light = Shade(room, surface, position, viewDirection, incomingLight);
  // Compresses each channel below 1 instead of cutting it off: 1 becomes about 0.71, and 3 about
  // 0.95.
  const vec3 lightLimitedToWhite = light / glm::sqrt(1.f + light * light);
  constexpr float opaque = 1;
  return vec4(lightLimitedToWhite, opaque);
}

}  // namespace

LinearColourPicture RenderModel(const Room& roomWithModelAndLights, int widthAndHeight) {
  const RayTracer rayTracer(roomWithModelAndLights);
  const LightMeter lightMeter(roomWithModelAndLights, rayTracer);
  const auto [low, high] = BoundsOf(roomWithModelAndLights.faces);
  constexpr float factorForMargin = 1.04f;
  const float visibleMetres = std::max(high.x - low.x, high.y - low.y) * factorForMargin;
  LinearColourPicture picture({widthAndHeight, widthAndHeight});
  constexpr float depthOfBackground = -1;
  Grid<float> depths(picture.GetSize(), depthOfBackground);
  const vec2 middleOfModel = vec2(low + high) / 2.f;
  const float inFrontOfModel = high.z + 1;
  const auto rayStartAt = [&](int x, int y) {
    // Aims at the pixel's centre. Rows count downwards but y points up, so y is flipped: row 0 of
    // 100 gives 0.995.
    const vec2 fraction = vec2(x + 0.5f, widthAndHeight - y - 0.5f) / static_cast<float>(widthAndHeight);
    return vec3(middleOfModel + (fraction - 0.5f) * visibleMetres, inFrontOfModel);
  };
  picture.ForEach([&](int x, int y, vec4& colour) {
    const vec3 rayStart = rayStartAt(x, y);
    const auto surface = rayTracer.Trace(rayStart, viewDirection);
    // A missed pixel keeps its initial colour and the background depth.
    if (!surface) return;
    const vec3 position = rayStart + viewDirection * surface->distance;
    const IncomingLight incomingLight =
        lightMeter.Measure(position, surface->Normal(viewDirection), QuasiRandomPairAt(x, y));
    colour = ColourOfSurface(*surface, position, roomWithModelAndLights, incomingLight);
    depths.At(x, y) = surface->distance / visibleMetres;
  });
  DrawOutlines(picture, depths);
  return picture;
}

}  // namespace ContentBuilder
