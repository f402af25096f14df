#include "scenes/TrayPicture.h"

namespace ContentBuilder {

namespace {

constexpr float longerSide = 144;
constexpr int margin = 2, bulge = 9;  // bulge: how wide the edges are rounded, in pixels
constexpr vec3 towardsLight(-0.35f, 0.65f, 0.67f);

}  // namespace

Picture PaintTrayPicture(const PosedThing& posedThing) {
  const vec2 proportions = posedThing.Proportions();
  const vec2 size = glm::round(proportions * (longerSide / std::max(proportions.x, proportions.y)));
  const LinearPicture body = posedThing.Draw({static_cast<int>(size.x), static_cast<int>(size.y)}, margin);
  Grid<float> shape(body.GetSize());
  shape.ForEach([&](int x, int y, float& value) { value = body.At(x, y).a; });
  const Grid<float> outline = shape.Blurred(1), swell = shape.Blurred(bulge);

  Picture picture(body.GetSize());
  body.ForEach([&](int x, int y, vec4 value) {
    if (value.a <= 0) return;
    const vec3 normal = glm::normalize(vec3(swell.Nearest(x - 1, y) - swell.Nearest(x + 1, y),
                                            swell.Nearest(x, y + 1) - swell.Nearest(x, y - 1), 0.07f));
    const float light = 0.62f + 0.5f * std::max(0.f, glm::dot(normal, towardsLight));
    const float edge = glm::mix(0.5f, 1.f, glm::smoothstep(0.45f, 0.8f, outline.At(x, y)));
    picture.At(x, y) = ToPixel(glm::sqrt(vec3(value) / value.a * light * edge), value.a);
  });
  picture.SpreadColoursToTransparentPixels();
  return picture;
}

}  // namespace ContentBuilder
