#include "museum/ModelSprite.h"

#include <cstring>
#include <stdexcept>

#include "scenes/Shading.h"
#include "scenes/ShapeBuilder.h"

namespace ContentBuilder {

namespace {

using glm::ivec2;

// The resolution of the painted pictures. With a higher resolution, the museum would need more memory
// than planned.
constexpr float usualPixelsPerMetre = 72;
constexpr int samplesPerPixel = 2;  // in each direction
constexpr float longestSide = 16;
constexpr float eyeDistance = 40;
constexpr float shadowReachMetres = 0.5f;         // how far a shadow extends beyond its object
constexpr float lowestVisibleAlpha = 2.5f / 255;  // lowest opacity that counts as visible
constexpr int edgePixels = 2;                     // margin around the painted model and its shadow
constexpr vec3 shadowColour(0.13f, 0.08f, 0.14f), floorColour(0.5f, 0.42f, 0.34f);

// Converts between the coordinates of a picture, whose rows are counted from the top, and those of the
// camera, whose vertical axis points up.
vec2 FlipVertically(vec2 offset) {
  return {offset.x, -offset.y};
}

// A model has other coordinates than the game: its z points to the south, and that of the game to the north.
vec3 ToGameCoordinates(vec3 point) {
  return {point.x, point.y, -point.z};
}

vec3 ToModelCoordinates(vec3 point) {
  return {point.x, point.y, -point.z};
}

ModelBounds BoundsOfModel(std::span<const Face> faces) {
  if (faces.empty()) throw std::runtime_error("the model is empty");
  const auto [low, high] = BoundsOf(faces);
  if (glm::length(high - low) > longestSide)
    throw std::runtime_error("the model is too large for one picture");
  return {{low.x, std::max(low.y, 0.f), -high.z}, {high.x, high.y, -low.z}};
}

// Returns the size and position that the picture needs for the model and its shadow. The size is rounded up
// to whole pixels.
ModelSpriteMeasures ComputeAreaToPaint(std::span<const Face> facesOfModel, float pixelsPerMetre) {
  constexpr float outlineMetres = 0.04f;
  // The camera looks down at an angle, so a circle on the floor appears about 0.6 times as high as wide.
  constexpr vec2 shapeOfCircleSeenFromDiagonallyAbove(1, 0.6f);
  const ModelBounds bounds = BoundsOfModel(facesOfModel);
  vec2 low(1e9f), high(-1e9f);
  const auto includeCircle = [&](vec3 centre, float radius) {
    const vec2 radiusOnScreen = radius * shapeOfCircleSeenFromDiagonallyAbove;
    low = glm::min(low, ProjectOntoPicture(centre) - radiusOnScreen);
    high = glm::max(high, ProjectOntoPicture(centre) + radiusOnScreen);
  };
  for (const Face& face : facesOfModel) {
    for (const Corner& corner : face.corners) {
      const vec3 point = ToGameCoordinates(corner.position), pointOnFloor = point * vec3(1, 0, 1);
      includeCircle(point, outlineMetres);
      const bool hasShadowOnFloor = !bounds.IsAboveFloor();
      if (hasShadowOnFloor) includeCircle(pointOnFloor, shadowReachMetres);
    }
  }
  const vec2 sizeInWholePixels = glm::ceil((high - low) * pixelsPerMetre) / pixelsPerMetre;
  return {bounds, (low + high) / 2.f, sizeInWholePixels};
}

// Adds a floor that catches the model's shadow and reflects light onto the model. The finished picture shows
// only the shadow, and not the floor itself. A model that hangs gets no floor. Returns the index of the
// floor's material.
int AddInvisibleShadowCatcher(Room& model, const ModelBounds& bounds) {
  const int material = static_cast<int>(model.materials.size());
  model.materials.push_back({.firstColour = floorColour, .secondColour = floorColour});
  glm::mat4 below(1);
  below[3].y = -1;
  if (!bounds.IsAboveFloor())
    ShapeBuilder(model.faces, below, material, 0).AddBox({4 * longestSide, 1, 4 * longestSide});
  return material;
}

// Paints one model by ray tracing: for each sample of the picture, finds the visible surface, measures the
// light there, and computes the colour.
class ModelPainter {
 public:
  ModelPainter(Room model, const ModelSpriteMeasures& measures, float pixelsPerMetre)
      : pixelsPerMetre_(pixelsPerMetre),
        model_(std::move(model)),
        measures_(measures),
        shadowCatcherMaterial_(AddInvisibleShadowCatcher(model_, measures.bounds)),
        rayTracer_(model_),
        samples_({CountSamples(measures.size.x), CountSamples(measures.size.y)}) {
    const LightMeter meter(model_, rayTracer_);
    samples_.ForEach([&](int x, int y, Sample& sample) { sample = TraceSample(x, y, meter); });
  }

  ModelSprite Paint() const {
    const Grid<float> shadow = Shadow();
    Grid<vec4> premultipliedColours(samples_.GetSize());
    premultipliedColours.ForEach([&](int x, int y, vec4& colour) {
      const bool isModelVisible = samples_.At(x, y).hitOnModel.has_value();
      colour = isModelVisible ? vec4(ColourAt(x, y), 1) : vec4(shadowColour, 1) * shadow.At(x, y);
    });
    return WithoutEmptyBorders(premultipliedColours.Shrunk(samplesPerPixel));
  }

 private:
  ModelSprite WithoutEmptyBorders(const Grid<vec4>& premultipliedColours) const {
    const auto [topLeft, bottomRight] = FindVisibleArea(premultipliedColours);
    const ivec2 oldSize(premultipliedColours.Width(), premultipliedColours.Height()),
        newSize = bottomRight - topLeft;
    ModelSprite sprite{measures_, Picture({newSize.x, newSize.y})};
    const vec2 shiftOfCentreInPixels = vec2(topLeft + bottomRight - oldSize) / 2.f;
    sprite.measures.centre += FlipVertically(shiftOfCentreInPixels / pixelsPerMetre_);
    sprite.measures.size = vec2(newSize) / pixelsPerMetre_;
    for (int y = 0; y < newSize.y; ++y) {
      for (int x = 0; x < newSize.x; ++x) {
        const vec4 colour = premultipliedColours.At(topLeft.x + x, topLeft.y + y);
        const float alpha = colour.a;
        if (alpha >= lowestVisibleAlpha) sprite.picture.At(x, y) = ToPixel(vec3(colour) / alpha, alpha);
      }
    }
    return sprite;
  }

  struct PixelArea {
    ivec2 topLeft, bottomRight;
  };

  static PixelArea FindVisibleArea(const Grid<vec4>& premultipliedColours) {
    const ivec2 size(premultipliedColours.Width(), premultipliedColours.Height());
    PixelArea visible{.topLeft = size, .bottomRight = ivec2(0)};
    premultipliedColours.ForEach([&](int x, int y, vec4 colour) {
      if (colour.a < lowestVisibleAlpha) return;
      visible.topLeft = glm::max(glm::min(visible.topLeft, ivec2(x, y) - edgePixels), 0);
      visible.bottomRight = glm::min(glm::max(visible.bottomRight, ivec2(x, y) + 1 + edgePixels), size);
    });
    return visible;
  }

  struct Sample {
    std::optional<Hit> hitOnModel;  // nullopt where the model is not visible
    vec3 position{}, normal{};
    IncomingLight incomingLight{.sunFraction = 1, .ambientFraction = 1};
  };

  float SamplesPerMetre() const { return pixelsPerMetre_ * samplesPerPixel; }
  int CountSamples(float metres) const { return static_cast<int>(std::round(metres * SamplesPerMetre())); }

  Sample TraceSample(int x, int y, const LightMeter& meter) const {
    const vec3 rayStart = StartOfCameraRay(x, y);
    const auto hit = rayTracer_.Trace(rayStart, rayDirection_);
    if (!hit) return {};
    Sample sample{.position = rayStart + rayDirection_ * hit->distance, .normal = hit->Normal(rayDirection_)};
    const bool isOnModel = hit->face->material != shadowCatcherMaterial_;
    if (isOnModel) sample.hitOnModel = hit;
    const bool canCatchShadow = ShadowStrengthNearModel(sample.position) > 0;
    if (isOnModel || canCatchShadow)
      sample.incomingLight = meter.Measure(sample.position, sample.normal, QuasiRandomPairAt(x, y));
    return sample;
  }

  vec3 StartOfCameraRay(int x, int y) const {
    const vec2 fromTopLeft = vec2(x + 0.5f, y + 0.5f) / SamplesPerMetre();
    const vec2 onScreen = measures_.centre + FlipVertically(fromTopLeft - measures_.size / 2.f);
    return ToModelCoordinates(viewRight * onScreen.x + viewUp * onScreen.y - viewForward * eyeDistance);
  }

  // Returns how strong the model's shadow may be at a point of the floor: from 1 below the model to 0 at the
  // distance where the shadow has to end.
  float ShadowStrengthNearModel(vec3 onFloor) const {
    const vec3 point = ToGameCoordinates(onFloor),
               nearest = glm::clamp(point, measures_.bounds.low, measures_.bounds.high);
    return 1 -
           glm::smoothstep(0.f, shadowReachMetres * 0.85f, glm::length((point - nearest) * vec3(1, 0, 1)));
  }

  float ShadowBeforeBlur(const Sample& sample) const {
    constexpr float sunShare = 0.3f, skyShare = 0.6f;
    const bool isFloor = !sample.hitOnModel;
    if (!isFloor) return HiddenShadowBelowModel(sample);
    const float darkness = sunShare * (1 - sample.incomingLight.sunFraction) +
                           skyShare * (1 - sample.incomingLight.ambientFraction);
    return darkness * ShadowStrengthNearModel(sample.position);
  }

  // Returns the strength of a shadow that the model itself hides. It is still needed, because blurring
  // spreads it to the visible floor beside the model.
  static float HiddenShadowBelowModel(const Sample& sample) {
    constexpr float strengthBelowModel = 0.4f, heightNearFloor = 0.15f;
    return sample.position.y < heightNearFloor ? strengthBelowModel : 0;
  }

  Grid<float> Shadow() const {
    constexpr int blurRadius = 3;
    Grid<float> shadow(samples_.GetSize());
    if (measures_.bounds.IsAboveFloor()) return shadow;
    samples_.ForEach([&](int x, int y, const Sample& sample) { shadow.At(x, y) = ShadowBeforeBlur(sample); });
    shadow = shadow.Blurred(blurRadius);
    FadeOutTowardsEdges(shadow);
    return shadow;
  }

  // Fades the shadow out near the edges of the picture, so that it doesn't end there in a visible straight
  // line.
  static void FadeOutTowardsEdges(Grid<float>& shadow) {
    constexpr float fadingSamples = 14;
    shadow.ForEach([&](int x, int y, float& strength) {
      const int samplesToEdge = std::min({x, y, shadow.Width() - 1 - x, shadow.Height() - 1 - y});
      strength *= std::min(1.f, samplesToEdge / fadingSamples);
    });
  }

  // Returns the average light of a sample and its neighbours on the same surface. A single sample would be
  // noisy, because only few rays are cast for it.
  IncomingLight AverageIncomingLight(int x, int y) const {
    constexpr int neighboursToEachSide = 2;
    const Sample& centre = samples_.At(x, y);
    IncomingLight sum, average;
    float count = 0;
    for (int dy = -neighboursToEachSide; dy <= neighboursToEachSide; ++dy) {
      for (int dx = -neighboursToEachSide; dx <= neighboursToEachSide; ++dx) {
        const Sample& neighbour = samples_.AtClamped(x + dx, y + dy);
        if (!AreOnSameSurface(centre, neighbour)) continue;
        sum.AddWeighted(neighbour.incomingLight, 1);
        ++count;
      }
    }
    average.AddWeighted(sum, 1 / std::max(count, 1.f));
    return average;
  }

  static bool AreOnSameSurface(const Sample& first, const Sample& second) {
    constexpr float leastCosineOfAngle = 0.8f, largestDistanceMetres = 0.06f;
    const bool haveDifferentDirections = glm::dot(first.normal, second.normal) < leastCosineOfAngle;
    const bool areFarApart = glm::distance(first.position, second.position) > largestDistanceMetres;
    return !haveDifferentDirections && !areFarApart;
  }

  // Returns the strength of the dark outline at a sample. The outline runs along edges in front of something
  // farther away, so that objects are easy to distinguish on any floor.
  float OutlineStrength(int x, int y) const {
    const auto depth = [&](int dx, int dy) {
      const Sample& sample = samples_.AtClamped(x + dx, y + dy);
      return sample.hitOnModel ? sample.hitOnModel->distance : 2 * eyeDistance;
    };
    return glm::smoothstep(0.08f, 0.2f,
                           std::max({depth(-1, 0), depth(1, 0), depth(0, -1), depth(0, 1)}) - depth(0, 0));
  }

  vec3 ColourAt(int x, int y) const {
    const Sample& sample = samples_.At(x, y);
    return ToScreenColour(
        Shade(model_, *sample.hitOnModel, sample.position, rayDirection_, AverageIncomingLight(x, y)) *
        (1 - 0.6f * OutlineStrength(x, y)));
  }

  const vec3 rayDirection_ = ToModelCoordinates(viewForward);
  float pixelsPerMetre_;
  Room model_;
  ModelSpriteMeasures measures_;
  int shadowCatcherMaterial_;
  RayTracer rayTracer_;
  Grid<Sample> samples_;
};

struct FileHeader {
  ModelSpriteMeasures measures;
  Size pixels;
};

size_t BytesOf(Size size) {
  return sizeof(Pixel) * size.width * size.height;
}

}  // namespace

ModelSprite ModelSprite::Render(Room roomWithModelAndLights, float resolutionFactor) {
  const float pixelsPerMetre = usualPixelsPerMetre * resolutionFactor;
  const ModelSpriteMeasures measures = ComputeAreaToPaint(roomWithModelAndLights.faces, pixelsPerMetre);
  return ModelPainter(std::move(roomWithModelAndLights), measures, pixelsPerMetre).Paint();
}

vec2 ModelSprite::PixelCentreInMetres(int column, int row) const {
  const Size size = picture.GetSize();
  const vec2 fractionOfSize = vec2(column + 0.5f, row + 0.5f) / vec2(size.width, size.height);
  return measures.centre + FlipVertically((fractionOfSize - 0.5f) * measures.size);
}

std::string ModelSprite::ToBytes() const {
  const FileHeader header{measures, picture.GetSize()};
  return std::string(reinterpret_cast<const char*>(&header), sizeof header)
      .append(reinterpret_cast<const char*>(&picture.At(0, 0)), BytesOf(header.pixels));
}

ModelSprite ModelSprite::FromBytes(const std::string& bytes) {
  FileHeader header;
  if (bytes.size() >= sizeof header) std::memcpy(&header, bytes.data(), sizeof header);
  if (bytes.size() != sizeof header + BytesOf(header.pixels))
    throw std::runtime_error("a painted picture from an earlier build is damaged");
  ModelSprite sprite{header.measures, Picture(header.pixels)};
  std::memcpy(&sprite.picture.At(0, 0), bytes.data() + sizeof header, BytesOf(header.pixels));
  return sprite;
}

}  // namespace ContentBuilder
