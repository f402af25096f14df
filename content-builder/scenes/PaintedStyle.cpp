#include "scenes/PaintedStyle.h"

namespace ContentBuilder {

namespace {

constexpr int formRadius = 4, bodyRadius = 9, cornerRadius = 3;

// How brush strokes look on a material.
struct Brush {
  int reach;         // how far a stroke extends in both directions, in pixels
  float depth;       // how much the strokes differ in brightness
  float raggedness;  // how far strokes move the colours and the outline, in pixels
  float gloss;       // how strongly the surface reflects the light sky and the dark ground
};

Brush BrushFor(Skin skin) {
  switch (skin) {
    case Skin::Metal:
      return {9, 0.06f, 0, 0.9f};
    case Skin::Wood:
      return {12, 0.8f, 0.6f, 0.1f};
    case Skin::Cloth:
      return {3, 0.3f, 1, 0};
    case Skin::Silk:
      return {10, 0.2f, 0, 0.5f};
    case Skin::Leather:
      return {2, 0.2f, 0.4f, 0.35f};
    case Skin::Paper:
      return {3, 0.12f, 0.3f, 0};
    case Skin::Plant:
      return {5, 0.2f, 0.3f, 0.3f};
    case Skin::Fur:
      return {6, 0.5f, 1, 0};
    case Skin::Feathers:
      return {4, 0.4f, 0.7f, 0.15f};
    case Skin::Stone:
      return {1, 0.3f, 0.8f, 0};
    case Skin::Glass:
      return {8, 0.1f, 0, 0.6f};
    default:
      return {6, 0.12f, 0.2f, 0.4f};
  }
}

float TextureAt(Skin skin, vec2 at) {
  switch (skin) {
    case Skin::Metal: {  // tarnished spots, and slanting streaks of light
      const float streaks = Noise({(at.x + 0.6f * at.y) / 19, 40});
      return 0.95f + 0.4f * glm::smoothstep(0.5f, 0.95f, streaks) -
             0.2f * glm::smoothstep(0.45f, 0.75f, FractalNoise(at / 26.f));
    }
    case Skin::Cloth:  // woven threads
      return 0.88f + 0.13f * Noise(at * vec2(0.6f, 0.1f)) + 0.13f * Noise(at * vec2(0.1f, 0.6f) + 90.f);
    case Skin::Leather:  // worn spots and pores
      return 0.84f + 0.22f * FractalNoise(at / 16.f) + 0.12f * Noise(at / 2.6f);
    case Skin::Plant:  // light and dark spots
      return 0.84f + 0.24f * FractalNoise(at / 22.f) + 0.08f * Noise(at / 3.f);
    case Skin::Stone:  // small pits
      return 0.82f + 0.24f * FractalNoise(at / 12.f) + 0.11f * Noise(at / 2.4f);
    default:
      return 0.92f + 0.16f * FractalNoise(at / 20.f);
  }
}

// Makes pure and bright colours less saturated, as in an old painting. Golden colours change less, and green
// becomes olive.
vec3 LessSaturated(vec3 colour) {
  colour += vec3(0.3f, -0.25f, 0) * std::max(0.f, colour.g - std::max(colour.r, colour.b));
  const float most = std::max({colour.r, colour.g, colour.b}),
              least = std::min({colour.r, colour.g, colour.b});
  const float purity = (most - least) / (most + 0.02f);
  const float golden =
      std::clamp(1.6f * (std::min(colour.r, colour.g) - colour.b) / (most + 0.02f), 0.f, 1.f);
  return glm::mix(colour, vec3(1.04f, 0.98f, 0.84f) * Luminance(colour),
                  0.45f * purity * purity * glm::smoothstep(0.1f, 0.8f, most) * (1 - 0.5f * golden));
}

vec2 SlopeAt(const Grid<float>& form, int x, int y) {
  return {form.Nearest(x + 1, y) - form.Nearest(x - 1, y), form.Nearest(x, y + 1) - form.Nearest(x, y - 1)};
}

// Returns how much reflections change the brightness of a polished surface. Parts that face up reflect the
// sky and are lighter, and parts that face down are darker.
float ReflectionAt(const Grid<float>& body, int x, int y) {
  const float up = glm::dot(SlopeAt(body, x, y), vec2(4, 6.8f));
  return 0.9f * glm::smoothstep(0.25f, 0.6f, up) * (1 - glm::smoothstep(0.75f, 1.1f, up)) -
         0.45f * glm::smoothstep(0.1f, 0.9f, -up);
}

// Returns the brightness of the brush stroke at a pixel: the sum of the noise along the direction of the
// stroke.
float StrokeAt(const Grid<float>& noise, int x, int y, vec2 direction, int reach) {
  float stroke = 0;
  for (int i = -reach; i <= reach; ++i)
    stroke += noise.Nearest(x + static_cast<int>(direction.x * i), y + static_cast<int>(direction.y * i));
  return stroke / std::sqrt(2.f * reach + 1);
}

// Returns how bright a colour is compared with its surroundings.
float RelativeBrightness(vec4 colour, vec4 surroundings) {
  return (Luminance(colour) / colour.a + 0.02f) /
         (Luminance(surroundings) / std::max(surroundings.a, 0.01f) + 0.02f);
}

}  // namespace

LinearPicture PaintInRoomStyle(const LinearPicture& picture, Skin skin) {
  Grid<float> tone(picture.GetSize()), noise(picture.GetSize());
  tone.ForEach([&](int x, int y, float& value) {
    value = std::sqrt(Luminance(picture.At(x, y))) + picture.At(x, y).a;
  });
  noise.ForEach([](int x, int y, float& value) { value = Noise(vec2(x, y) / 2.2f) - 0.5f; });
  const Grid<float> form = tone.Blurred(formRadius), body = tone.Blurred(bodyRadius);
  const LinearPicture surroundings = picture.Blurred(cornerRadius);
  const Brush brush = BrushFor(skin);
  const bool isPerpendicular = skin == Skin::Fur || skin == Skin::Feathers;
  const vec2 longer = picture.Width() > picture.Height() ? vec2(1, 0) : vec2(0, 1);

  LinearPicture painted(picture.GetSize());
  painted.ForEach([&](int x, int y, vec4& value) {
    // Strokes of fur and feathers are perpendicular to the outline. All other strokes run along the shapes of
    // the thing.
    const vec2 slope = SlopeAt(isPerpendicular ? body : form, x, y);
    const vec2 direction =
        glm::normalize((isPerpendicular ? slope : vec2(-slope.y, slope.x)) + longer * 0.004f);
    const float stroke = StrokeAt(noise, x, y, direction, brush.reach);

    const vec2 at(x, y), distortion(Noise(at / 9.f) - 0.5f, Noise(at / 9.f + 70.f) - 0.5f);
    value = picture.Sample(at + 0.5f + distortion * 1.4f + direction * (stroke * brush.raggedness));
    if (value.a <= 0) return;
    const float contrast = RelativeBrightness(value, surroundings.At(x, y));
    const float shade = std::pow(std::clamp(contrast, 0.3f, 2.f), 0.35f) *
                        (1 + 0.45f * brush.depth * stroke) * TextureAt(skin, at) *
                        (1 + brush.gloss * ReflectionAt(body, x, y));
    value = vec4(glm::min(LessSaturated(vec3(value) / value.a) * std::max(0.f, shade), 1.f), 1) * value.a;
  });
  return painted;
}

}  // namespace ContentBuilder
