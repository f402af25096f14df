#include "scenes/Hanger.h"

namespace ContentBuilder {

namespace {

constexpr int emptyHangers = 9;

enum class Kind { Cord, Hook, Peg, Nail };
constexpr std::array<vec3, 4> colours{
    {{0.9f, 0.72f, 0.45f}, {0.36f, 0.36f, 0.4f}, {0.48f, 0.32f, 0.2f}, {0.34f, 0.32f, 0.32f}}};

float ToDisc(vec2 pixel, float height, float radius) {
  return glm::distance(pixel, vec2(0, -height)) - radius;
}

// How far a pixel is outside, seen from where the thing begins.
float DistanceTo(Kind kind, vec2 pixel) {
  switch (kind) {
    case Kind::Cord: {
      const float down = pixel.y + 16;
      const float loop = std::abs(std::abs(pixel.x) - 3 * std::sin(std::min(down / 8, 2.8f))) - 0.2f;
      return std::min(ToDisc(pixel, 16, 2.3f), down < 0 ? 9 : loop);
    }
    case Kind::Hook:
      return std::min(ToDisc(pixel, 13, 3.4f),
                      glm::distance(pixel, vec2(0, std::clamp(pixel.y, -13.f, 3.f))) - 1.2f);
    case Kind::Peg:
      return ToDisc(pixel, 3, 5);
    default:
      return ToDisc(pixel, 4, 3.8f);
  }
}

void Draw(Kind kind, Picture& background, const Painting& painting, const HangerPlace& place) {
  constexpr vec3 shadowColour(0.05f, 0.03f, 0.03f);
  constexpr int above = 22, beside = 10, below = 10;
  const vec3 colour = colours[static_cast<size_t>(kind)] * (0.4f + 1.1f * place.light);
  for (int y = -above; y <= below; ++y) {
    for (int x = -beside; x <= beside; ++x) {
      const glm::ivec2 at = place.top + glm::ivec2(x, y);
      if (at.x < 0 || at.y < 0 || at.x >= sceneSize.width || at.y >= sceneSize.height ||
          painting.DepthAt(at.x, at.y) < place.depth)
        continue;
      Pixel& pixel = background.At(at.x, at.y);
      const auto mix = [&](vec3 paint, float share) {
        pixel = ToPixel(glm::mix(ColourOf(pixel), paint, std::clamp(share, 0.f, 1.f)));
      };
      const vec2 offset(x, y);
      const float relief = 1 - 0.05f * glm::dot(offset - vec2(0, -3), vec2(0.6f, 0.8f));  // lit from above
      mix(shadowColour, 0.6f - 0.25f * std::max(0.f, DistanceTo(kind, offset - vec2(1.5f, 2))));
      mix(colour * relief, 1 - DistanceTo(kind, offset));
    }
  }
}

}  // namespace

void DrawHanger(Picture& background, const Painting& painting, const HangerPlace& place, Dice& dice) {
  Draw(static_cast<Kind>(dice.Below(colours.size())), background, painting, place);
}

void DrawEmptyHangers(Picture& background, const Terrain& terrain, Dice& dice) {
  const Painting& painting = terrain.GetPainting();
  const Camera& camera = painting.GetRoom().camera;
  for (int i = 0; i < emptyHangers && !terrain.Nails().empty(); ++i) {
    const vec3 point = terrain.Nails()[dice.Below(terrain.Nails().size())].point;
    const vec2 pixel = camera.PixelOf(point);
    const auto kind =
        static_cast<Kind>(1 + dice.Below(colours.size() - 1));  // cord would have gone with its thing
    Draw(kind, background, painting,
         {pixel, camera.DepthOf(point) - 0.04f, Luminance(terrain.Around(pixel).colour)});
  }
}

}  // namespace ContentBuilder
