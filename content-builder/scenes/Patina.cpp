#include "scenes/Patina.h"

namespace ContentBuilder {

namespace {

constexpr int formRadius = 4, cornerRadius = 3;

// How the brush goes over a skin.
struct Brush {
  int reach;         // of a stroke to either side, in pixels
  float depth;       // how much strokes differ in brightness
  float raggedness;  // how far they pull the colours and the outline along, in pixels
};

Brush BrushFor(Skin skin) {
  switch (skin) {
    case Skin::Wood:
      return {12, 1.1f, 0.8f};
    case Skin::Fur:
      return {5, 1, 2.4f};
    case Skin::Cloth:
      return {4, 0.7f, 1.5f};
    case Skin::Stone:
      return {1, 0.5f, 1.2f};
    case Skin::Glass:
      return {8, 0.4f, 0};
    case Skin::Metal:
      return {9, 0.4f, 0};
    default:
      return {7, 0.6f, 0.8f};
  }
}

float TextureAt(Skin skin, vec2 at) {
  switch (skin) {
    case Skin::Metal:  // is tarnished in patches
      return 1.08f - 0.32f * glm::smoothstep(0.42f, 0.75f, Clouds(at / 26.f));
    case Skin::Cloth:  // is woven
      return 0.78f + 0.24f * Noise(at * vec2(0.45f, 0.06f)) + 0.24f * Noise(at * vec2(0.06f, 0.45f) + 90.f);
    case Skin::Stone:  // is pitted
      return 0.78f + 0.26f * Clouds(at / 12.f) + 0.17f * Noise(at / 2.4f);
    default:
      return 0.86f + 0.28f * Clouds(at / 20.f);
  }
}

// The purer and the brighter a colour, the more of its opposite is mixed in, and less into gold.
vec3 Broken(vec3 colour) {
  const float most = std::max({colour.r, colour.g, colour.b}),
              least = std::min({colour.r, colour.g, colour.b});
  const float purity = (most - least) / (most + 0.02f);
  const float golden =
      std::clamp(1.6f * (std::min(colour.r, colour.g) - colour.b) / (most + 0.02f), 0.f, 1.f);
  return glm::mix(colour, vec3(1.04f, 0.98f, 0.84f) * Luminance(colour),
                  0.45f * purity * purity * glm::smoothstep(0.1f, 0.8f, most) * (1 - 0.5f * golden));
}

}  // namespace

Paint Patinated(const Paint& clean, Skin skin) {
  Grid<float> tone(clean.GetSize()), speckles(clean.GetSize());
  tone.Each(
      [&](int x, int y, float& value) { value = std::sqrt(Luminance(clean.At(x, y))) + clean.At(x, y).a; });
  speckles.Each([](int x, int y, float& value) { value = Noise(vec2(x, y) / 2.2f) - 0.5f; });
  const Grid<float> form = tone.Blurred(formRadius);
  const Paint around = clean.Blurred(cornerRadius);
  const Brush brush = BrushFor(skin);
  const vec2 longer = clean.Width() > clean.Height() ? vec2(1, 0) : vec2(0, 1);

  Paint painted(clean.GetSize());
  painted.Each([&](int x, int y, vec4& value) {
    const vec2 slope(form.Nearest(x + 1, y) - form.Nearest(x - 1, y),
                     form.Nearest(x, y + 1) - form.Nearest(x, y - 1));
    // Hair stands on the form; all other strokes run along it.
    const vec2 way = glm::normalize((skin == Skin::Fur ? slope : vec2(-slope.y, slope.x)) + longer * 0.004f);
    float stroke = 0;
    for (int i = -brush.reach; i <= brush.reach; ++i)
      stroke += speckles.Nearest(x + static_cast<int>(way.x * i), y + static_cast<int>(way.y * i));
    stroke /= std::sqrt(2.f * brush.reach + 1);

    const vec2 at(x, y), wobble(Noise(at / 9.f) - 0.5f, Noise(at / 9.f + 70.f) - 0.5f);
    value = clean.Sample(at + 0.5f + wobble * 1.4f + way * (stroke * brush.raggedness));
    if (value.a <= 0) return;
    const vec4 near = around.At(x, y);
    const float relief =
        (Luminance(value) / value.a + 0.02f) / (Luminance(near) / std::max(near.a, 0.01f) + 0.02f);
    const float shade = std::pow(std::clamp(relief, 0.3f, 2.f), 0.35f) * (1 + 0.45f * brush.depth * stroke) *
                        TextureAt(skin, at);
    value = vec4(glm::min(Broken(vec3(value) / value.a) * std::max(0.f, shade), 1.f), 1) * value.a;
  });
  return painted;
}

}  // namespace ContentBuilder
