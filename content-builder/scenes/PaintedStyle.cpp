#include "scenes/PaintedStyle.h"

namespace ContentBuilder {

namespace {

constexpr int detailBlurRadius = 4, wholeBlurRadius = 9, surroundingsBlurRadius = 3;

// The appearance of brush strokes on a material.
struct Brush {
  int halfStrokeLength;  // how far a stroke extends in both directions, in pixels
  float contrast;        // how much the strokes differ in brightness
  float raggedness;      // how far the strokes displace the edges in the picture, in pixels
  float gloss;           // how strongly the surface reflects the light sky and the dark ground
};

Brush BrushFor(SurfaceKind surfaceKind) {
  switch (surfaceKind) {
    case SurfaceKind::Metal:
      return {.halfStrokeLength = 9, .contrast = 0.06f, .raggedness = 0, .gloss = 0.9f};
    case SurfaceKind::Wood:
      return {.halfStrokeLength = 12, .contrast = 0.8f, .raggedness = 0.6f, .gloss = 0.1f};
    case SurfaceKind::Cloth:
      return {.halfStrokeLength = 3, .contrast = 0.3f, .raggedness = 1, .gloss = 0};
    case SurfaceKind::Silk:
      return {.halfStrokeLength = 10, .contrast = 0.2f, .raggedness = 0, .gloss = 0.5f};
    case SurfaceKind::Leather:
      return {.halfStrokeLength = 2, .contrast = 0.2f, .raggedness = 0.4f, .gloss = 0.35f};
    case SurfaceKind::Paper:
      return {.halfStrokeLength = 3, .contrast = 0.12f, .raggedness = 0.3f, .gloss = 0};
    case SurfaceKind::Plant:
      return {.halfStrokeLength = 5, .contrast = 0.2f, .raggedness = 0.3f, .gloss = 0.3f};
    case SurfaceKind::Fur:
      return {.halfStrokeLength = 6, .contrast = 0.5f, .raggedness = 1, .gloss = 0};
    case SurfaceKind::Feathers:
      return {.halfStrokeLength = 4, .contrast = 0.4f, .raggedness = 0.7f, .gloss = 0.15f};
    case SurfaceKind::Stone:
      return {.halfStrokeLength = 1, .contrast = 0.3f, .raggedness = 0.8f, .gloss = 0};
    case SurfaceKind::Glass:
      return {.halfStrokeLength = 8, .contrast = 0.1f, .raggedness = 0, .gloss = 0.6f};
    default:
      return {.halfStrokeLength = 6, .contrast = 0.12f, .raggedness = 0.2f, .gloss = 0.4f};
  }
}

// Returns a brightness factor for the texture of a surface.
float TextureBrightnessAt(SurfaceKind surfaceKind, vec2 pixel) {
  switch (surfaceKind) {
    case SurfaceKind::Metal: {
      const float slantingStreaks = Noise({(pixel.x + 0.6f * pixel.y) / 19, 40});
      const float tarnishedSpots = FractalNoise(pixel / 26.f);
      return 0.95f + 0.4f * glm::smoothstep(0.5f, 0.95f, slantingStreaks) -
             0.2f * glm::smoothstep(0.45f, 0.75f, tarnishedSpots);
    }
    case SurfaceKind::Cloth: {
      const float verticalThreads = Noise(pixel * vec2(0.6f, 0.1f));
      const float horizontalThreads = Noise(pixel * vec2(0.1f, 0.6f) + 90.f);
      return 0.88f + 0.13f * verticalThreads + 0.13f * horizontalThreads;
    }
    case SurfaceKind::Leather: {
      const float wornSpots = FractalNoise(pixel / 16.f), pores = Noise(pixel / 2.6f);
      return 0.84f + 0.22f * wornSpots + 0.12f * pores;
    }
    case SurfaceKind::Plant: {
      const float largeSpots = FractalNoise(pixel / 22.f), smallSpots = Noise(pixel / 3.f);
      return 0.84f + 0.24f * largeSpots + 0.08f * smallSpots;
    }
    case SurfaceKind::Stone: {
      const float spots = FractalNoise(pixel / 12.f), smallPits = Noise(pixel / 2.4f);
      return 0.82f + 0.24f * spots + 0.11f * smallPits;
    }
    default:
      return 0.92f + 0.16f * FractalNoise(pixel / 20.f);
  }
}

// Makes pure and bright colours less saturated, as in an old painting. Golden colours change less, and green
// becomes olive.
vec3 LessSaturated(vec3 colour) {
  const float greenness = std::max(0.f, colour.g - std::max(colour.r, colour.b));
  colour += vec3(0.3f, -0.25f, 0) * greenness;
  const float most = std::max({colour.r, colour.g, colour.b}),
              least = std::min({colour.r, colour.g, colour.b});
  const float purity = (most - least) / (most + 0.02f);
  const float golden =
      std::clamp(1.6f * (std::min(colour.r, colour.g) - colour.b) / (most + 0.02f), 0.f, 1.f);
  return glm::mix(colour, vec3(1.04f, 0.98f, 0.84f) * Luminance(colour),
                  0.45f * purity * purity * glm::smoothstep(0.1f, 0.8f, most) * (1 - 0.5f * golden));
}

// Returns how far the surface of an item seems to bulge at each pixel: bright parts are higher than dark
// ones, and the background is lowest.
Grid<float> EstimateHeights(const LinearColourPicture& picture) {
  Grid<float> heights(picture.GetSize());
  heights.ForEach([&](int x, int y, float& height) {
    height = std::sqrt(Luminance(picture.At(x, y))) + picture.At(x, y).a;
  });
  return heights;
}

Grid<float> NoiseForStrokes(Size size) {
  Grid<float> noise(size);
  noise.ForEach([](int x, int y, float& value) { value = Noise(vec2(x, y) / 2.2f) - 0.5f; });
  return noise;
}

vec2 SlopeAt(const Grid<float>& heights, int x, int y) {
  return {heights.AtClamped(x + 1, y) - heights.AtClamped(x - 1, y),
          heights.AtClamped(x, y + 1) - heights.AtClamped(x, y - 1)};
}

// Returns how much reflections change the brightness of a polished surface. Parts that face up reflect the
// sky and are lighter, and parts that face down are darker.
float ReflectionAt(const Grid<float>& heights, int x, int y) {
  const float up = glm::dot(SlopeAt(heights, x, y), vec2(4, 6.8f));
  return 0.9f * glm::smoothstep(0.25f, 0.6f, up) * (1 - glm::smoothstep(0.75f, 1.1f, up)) -
         0.45f * glm::smoothstep(0.1f, 0.9f, -up);
}

// Returns the direction of the brush stroke at a pixel. Strokes of fur and feathers are perpendicular to the
// outline. All other strokes run along the shapes of the item.
vec2 StrokeDirectionAt(const Grid<float>& heights, int x, int y, bool isHairy) {
  const vec2 slope = SlopeAt(heights, x, y), alongShape(-slope.y, slope.x);
  // Where the surface is flat, strokes run along the longer side of the picture.
  const vec2 alongLongerSide = heights.Width() > heights.Height() ? vec2(1, 0) : vec2(0, 1);
  return glm::normalize((isHairy ? slope : alongShape) + alongLongerSide * 0.004f);
}

// Returns the brightness of the brush stroke at a pixel: the sum of the noise along the direction of the
// stroke.
float StrokeBrightnessAt(const Grid<float>& noise, int x, int y, vec2 direction, int halfStrokeLength) {
  float stroke = 0;
  for (int i = -halfStrokeLength; i <= halfStrokeLength; ++i)
    stroke += noise.AtClamped(x + static_cast<int>(direction.x * i), y + static_cast<int>(direction.y * i));
  return stroke / std::sqrt(2.f * halfStrokeLength + 1);
}

// Returns how bright a colour is compared with its surroundings.
float RelativeBrightness(vec4 colour, vec4 surroundings) {
  return (Luminance(colour) / colour.a + 0.02f) /
         (Luminance(surroundings) / std::max(surroundings.a, 0.01f) + 0.02f);
}

// Returns a small shift that makes colours and outlines uneven.
vec2 DistortionAt(vec2 pixel) {
  return vec2(Noise(pixel / 9.f) - 0.5f, Noise(pixel / 9.f + 70.f) - 0.5f) * 1.4f;
}

class StylePainter {
 public:
  StylePainter(const LinearColourPicture& original, SurfaceKind surfaceKind)
      : original_(original),
        surfaceKind_(surfaceKind),
        brush_(BrushFor(surfaceKind)),
        isHairy_(surfaceKind == SurfaceKind::Fur || surfaceKind == SurfaceKind::Feathers),
        surroundings_(original.Blurred(surroundingsBlurRadius)),
        noise_(NoiseForStrokes(original.GetSize())) {
    const Grid<float> heights = EstimateHeights(original);
    heightsOfWhole_ = heights.Blurred(wholeBlurRadius);
    heightsForStrokes_ = isHairy_ ? heightsOfWhole_ : heights.Blurred(detailBlurRadius);
  }

  vec4 ColourAt(int x, int y) const {
    const vec2 strokeDirection = StrokeDirectionAt(heightsForStrokes_, x, y, isHairy_);
    const float stroke = StrokeBrightnessAt(noise_, x, y, strokeDirection, brush_.halfStrokeLength);
    const vec2 pixel(x, y), raggedEdge = strokeDirection * (stroke * brush_.raggedness);
    const vec4 colour = original_.Sample(pixel + 0.5f + DistortionAt(pixel) + raggedEdge);
    if (colour.a <= 0) return colour;
    const float brightnessFactor = std::max(0.f, BrightnessFactorAt(x, y, colour, stroke));
    const vec3 paint = LessSaturated(vec3(colour) / colour.a) * brightnessFactor;
    return vec4(glm::min(paint, 1.f), 1) * colour.a;
  }

 private:
  float BrightnessFactorAt(int x, int y, vec4 colour, float stroke) const {
    const float contrast = std::clamp(RelativeBrightness(colour, surroundings_.At(x, y)), 0.3f, 2.f);
    const float contrastFactor = std::pow(contrast, 0.35f);
    const float strokeFactor = 1 + 0.45f * brush_.contrast * stroke;
    const float reflectionFactor = 1 + brush_.gloss * ReflectionAt(heightsOfWhole_, x, y);
    return contrastFactor * strokeFactor * TextureBrightnessAt(surfaceKind_, vec2(x, y)) * reflectionFactor;
  }

  const LinearColourPicture& original_;
  SurfaceKind surfaceKind_;
  Brush brush_;
  bool isHairy_;
  LinearColourPicture surroundings_;
  Grid<float> noise_, heightsOfWhole_, heightsForStrokes_;
};

}  // namespace

LinearColourPicture PaintInRoomStyle(const LinearColourPicture& original, SurfaceKind surfaceKind) {
  const StylePainter painter(original, surfaceKind);
  LinearColourPicture painted(original.GetSize());
  painted.ForEach([&](int x, int y, vec4& colour) { colour = painter.ColourAt(x, y); });
  return painted;
}

}  // namespace ContentBuilder
