#include "scenes/Material.h"

#include "scenes/Dice.h"

namespace ContentBuilder {

namespace {

vec2 Swapped(vec2 at) {
  return {at.y, at.x};
}

// Returns the grain of wood at a point, from 0 to about 1. Its streaks run along x.
float Grain(vec2 at) {
  const float rings = glm::fract(7 * Noise(at * vec2(0.9f, 9)));
  return 0.36f * rings * rings * std::min(1.f, (1 - rings) * 7) + 0.4f * Noise(at * vec2(4, 130)) +
         0.35f * Noise(at * vec2(1.5f, 22));
}

// The plank, brick or tile at a point. They are laid in rows.
struct Block {
  Block(vec2 at, vec2 size, float stagger) {
    const float row = std::floor(at.y / size.y);
    const vec2 place(at.x / size.x + row * stagger, at.y / size.y);
    cell = glm::floor(place);
    chance = Chance(cell.x, cell.y);
    const vec2 inside = (place - glm::floor(place)) * size;
    edge = std::min({inside.x, inside.y, size.x - inside.x, size.y - inside.y});
    belowTop = size.y - inside.y;
  }

  // Returns a brightness factor that makes the joints between blocks dark and the upper edge of each block
  // light.
  float Relief(float joint) const {
    return glm::mix(0.3f, 1.f, glm::smoothstep(joint * 0.4f, joint * 1.4f, edge)) *
           (1.3f - 0.3f * glm::smoothstep(joint * 1.5f, joint * 4, belowTop));
  }

  glm::ivec2 cell;
  float chance, edge, belowTop;
};

vec3 PatternAt(const Material& material, const SurfacePoint& point) {
  const vec2 at = point.metres;
  const float size = material.size;
  const auto between = [&](float fraction) {
    return glm::mix(material.first, material.second, std::clamp(fraction, 0.f, 1.f));
  };
  switch (material.pattern) {
    case Pattern::Plain:
      return between(FractalNoise(at / size) * 1.8f - 0.4f);
    case Pattern::Wood:
      return between(Grain((point.extent.x < point.extent.y ? Swapped(at) : at) + point.seed * 40) * 1.6f -
                     0.3f);
    case Pattern::Planks: {
      const vec2 along = material.upright ? Swapped(at) : at;
      const Block plank(along, {size * 11, size}, 0.37f);
      return between(Grain(along + plank.chance * 40) * 1.1f + plank.chance * 0.6f - 0.35f) *
             plank.Relief(0.004f);
    }
    case Pattern::Bricks: {
      const vec2 wobble = (vec2(Noise(at * 19.f), Noise(at * 17.f + 9.f)) - 0.5f) * 0.012f;
      const Block brick(at + wobble, {size * 2.3f, size}, 0.47f);
      return between(brick.chance * 0.8f + FractalNoise(at * 14.f) * 0.8f - 0.3f) * brick.Relief(0.007f);
    }
    case Pattern::Tiles: {
      const Block tile(at, vec2(size), 0);
      const float veins = 0.7f + 0.25f * tile.chance + 0.35f * FractalNoise(at * 9.f + tile.chance * 30);
      return between((tile.cell.x + tile.cell.y) & 1) * veins * tile.Relief(0.005f);
    }
    case Pattern::Marble:
      return between(1 - std::sqrt(std::abs(FractalNoise(at / size + point.seed * 20) - 0.5f) * 5));
  }
  return material.first;
}

}  // namespace

vec4 Material::PictureAt(const SurfacePoint& point) const {
  const vec2 pixels(picture->Width(), picture->Height());
  const vec2 fraction = tile > 0 ? glm::fract(point.metres / (tile * pixels / pixels.x)) : point.uv;
  return picture->Sample(vec2(fraction.x, 1 - fraction.y) * pixels);
}

vec3 Material::ColourAt(const SurfacePoint& point) const {
  vec3 colour = PatternAt(*this, point);
  if (picture) {
    const vec4 painted = PictureAt(point);
    colour = cut ? vec3(painted) / std::max(painted.a, 0.01f) : colour * (1 - painted.a) + vec3(painted);
  }
  if (glow > 0) return colour;
  const float age = 0.9f + 0.2f * FractalNoise(point.metres * 2.7f);
  return colour * age * (1 + vary * (point.seed * 4 - 2));
}

}  // namespace ContentBuilder
