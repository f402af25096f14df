/*
 * Computes the colour of a surface point before any light falls on it. A pattern made from noise
 * mixes the two colours of the material, and a picture, if there is one, is then painted over or
 * replaces it. Variation in brightness comes last, and glowing materials skip it. Nothing is
 * stored between calls, so a point's colour depends only on the material and the point.
 */
#include "scenes/Material.h"

#include "scenes/RandomNumbers.h"

namespace ContentBuilder {

namespace {

vec2 SwapAxes(vec2 point) {
  return {point.y, point.x};
}

// Returns the grain of wood at a point, from 0 to about 1. Its streaks run along x.
float WoodGrainAt(vec2 metres) {
  const float rings = glm::fract(7 * Noise(metres * vec2(0.9f, 9)));
  // The product falls back to 0 over the last seventh of each ring, so the jump of fract from 1 to
  // 0 leaves no hard edge.
  return 0.36f * rings * rings * std::min(1.f, (1 - rings) * 7) + 0.4f * Noise(metres * vec2(4, 130)) +
         0.35f * Noise(metres * vec2(1.5f, 22));
}

// The plank, brick or tile at a point. They are laid in rows.
struct Block {
  // For blocks of 2 by 1 with offset 0.47, the point (1.5, 2.25) is in row 2 and at 0.75 + 0.94 =
  // 1.69 blocks. This gives cell (1, 2), 0.25 to the nearest edge and 0.75 below the top.
  Block(vec2 metres, vec2 blockSize, float offsetBetweenRows) {
    const float row = std::floor(metres.y / blockSize.y);
    const vec2 positionInBlocks(metres.x / blockSize.x + row * offsetBetweenRows, metres.y / blockSize.y);
    cell = glm::floor(positionInBlocks);
    randomNumber = RandomNumberAt(cell.x, cell.y);
    const vec2 inside = (positionInBlocks - glm::floor(positionInBlocks)) * blockSize;
    metresToEdge = std::min({inside.x, inside.y, blockSize.x - inside.x, blockSize.y - inside.y});
    metresBelowTop = blockSize.y - inside.y;
  }

  // Returns a brightness factor that makes the joints between blocks dark and the upper edge of each block
  // light.
  float BrightnessNearJoint(float jointMetres) const {
    const float inJoint =
        glm::mix(0.3f, 1.f, glm::smoothstep(jointMetres * 0.4f, jointMetres * 1.4f, metresToEdge));
    const float atUpperEdge =
        1.3f - 0.3f * glm::smoothstep(jointMetres * 1.5f, jointMetres * 4, metresBelowTop);
    return inJoint * atUpperEdge;
  }

  glm::ivec2 cell;
  float randomNumber, metresToEdge, metresBelowTop;
};

vec3 PatternColourAt(const Material& material, const SurfacePoint& point) {
  const vec2 metres = point.uvInMetres;
  const float size = material.size;
  const auto blendColours = [&](float fractionOfSecond) {
    return glm::mix(material.firstColour, material.secondColour, std::clamp(fractionOfSecond, 0.f, 1.f));
  };
  switch (material.pattern) {
    case Pattern::Plain:
      // Noise below about 0.22 gives purely the first colour, and above about 0.78 purely the
      // second.
      return blendColours(FractalNoise(metres / size) * 1.8f - 0.4f);
    case Pattern::Wood: {
      const bool isTall = point.surfaceSize.x < point.surfaceSize.y;
      const vec2 alongGrain = isTall ? SwapAxes(metres) : metres;
      return blendColours(WoodGrainAt(alongGrain + point.shapeSeed * 40) * 1.6f - 0.3f);
    }
    case Pattern::Planks: {
      const vec2 alongPlanks = material.hasVerticalPlanks ? SwapAxes(metres) : metres;
      const Block plank(alongPlanks, {size * 11, size}, 0.37f);
      const float grain = WoodGrainAt(alongPlanks + plank.randomNumber * 40);
      return blendColours(grain * 1.1f + plank.randomNumber * 0.6f - 0.35f) *
             plank.BrightnessNearJoint(0.004f);
    }
    case Pattern::Bricks: {
      const vec2 unevenness = (vec2(Noise(metres * 19.f), Noise(metres * 17.f + 9.f)) - 0.5f) * 0.012f;
      // Moving the point before the lookup makes the joints wavy.
      const Block brick(metres + unevenness, {size * 2.3f, size}, 0.47f);
      return blendColours(brick.randomNumber * 0.8f + FractalNoise(metres * 14.f) * 0.8f - 0.3f) *
             brick.BrightnessNearJoint(0.007f);
    }
    case Pattern::Tiles: {
      const Block tile(metres, vec2(size), 0);
      const bool hasSecondColour = (tile.cell.x + tile.cell.y) & 1;  // as on a chessboard
      const float veins =
          0.7f + 0.25f * tile.randomNumber + 0.35f * FractalNoise(metres * 9.f + tile.randomNumber * 30);
      return blendColours(hasSecondColour) * veins * tile.BrightnessNearJoint(0.005f);
    }
    case Pattern::Marble: {
      // Noise of exactly 0.5 gives the second colour, which fades to the first at a distance of
      // 0.2.
      const float distanceFromVein = std::abs(FractalNoise(metres / size + point.shapeSeed * 20) - 0.5f);
      return blendColours(1 - std::sqrt(distanceFromVein * 5));
    }
  }
  return material.firstColour;
}

}  // namespace

vec4 Material::TextureColourAt(const SurfacePoint& point) const {
  const vec2 pictureSize(picture->Width(), picture->Height());
  // Dividing by the width keeps the proportions: a picture of 400 by 200 pixels that repeats every
  // 2 metres is 1 metre high.
  const vec2 fraction =
      pictureRepeatMetres > 0
          ? glm::fract(point.uvInMetres / (pictureRepeatMetres * pictureSize / pictureSize.x))
          : point.uv;
  return picture->Sample(vec2(fraction.x, 1 - fraction.y) * pictureSize);
}

vec3 Material::ColourAt(const SurfacePoint& point) const {
  vec3 colour = PatternColourAt(*this, point);
  if (picture) {
    const vec4 painted = TextureColourAt(point);
    // The picture's colours count as already multiplied by alpha. With alpha 0.25, a painted 0.1
    // over a pattern of 0.8 gives 0.6 + 0.1 = 0.7, but 0.4 if cut out. The minimum of 0.01
    // prevents division by zero.
    colour = isCutOut ? vec3(painted) / std::max(painted.a, 0.01f) : colour * (1 - painted.a) + vec3(painted);
  }
  if (glow > 0) return colour;
  const float ageing = 0.9f + 0.2f * FractalNoise(point.uvInMetres * 2.7f);
  // A seed of 0.5 leaves the brightness unchanged, and 1 adds twice the variation.
  return colour * ageing * (1 + brightnessVariation * (point.shapeSeed * 4 - 2));
}

}  // namespace ContentBuilder
