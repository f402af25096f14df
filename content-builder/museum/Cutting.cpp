/*
 * Paints a model as a picture with transparent surroundings by casting a ray for each sample.
 * Measure first finds the part of the screen to cover, then Easel lays a floor under the model and
 * records in its constructor what each sample sees and how much light arrives there. Paint turns
 * these samples into colour or shadow, shrinks them to pixels and cuts off the empty borders,
 * correcting the measures to match. Measures are in the game's space, but the model, rays and
 * samples are in the painter's, and Mirrored leads between them.
 */
#include "museum/Cutting.h"

#include <cstring>
#include <stdexcept>

#include "scenes/Shading.h"
#include "scenes/ShapeBuilder.h"

namespace ContentBuilder {

namespace {

using glm::ivec2;

constexpr float usualPixelsPerMetre = 72;  // more would take the museum beyond its 450 MB
constexpr int samplesPerPixel = 2;         // each way
constexpr float longestSide = 16;
constexpr float eyeDistance = 40;
constexpr float faintest = 2.5f / 255;  // of what can be seen
constexpr int border = 2;               // pixels that smooth the edge
constexpr vec3 shadowColour(0.13f, 0.08f, 0.14f), floorColour(0.5f, 0.42f, 0.34f);

// The painter's z runs south, so this leads from either space to the other.
vec3 Mirrored(vec3 point) {
  return {point.x, point.y, -point.z};
}

Extent ExtentOf(const Room& model) {
  if (model.faces.empty()) throw std::runtime_error("the model is empty");
  const auto [low, high] = BoundsOf(model.faces);
  if (glm::length(high - low) > longestSide)
    throw std::runtime_error("the model is too large for one picture");
  // Mirroring swaps the ends of z: 1 to 3 becomes -3 to -1. What lies beneath the floor is left
  // out of the height.
  return {{low.x, std::max(low.y, 0.f), -high.z}, {high.x, high.y, -low.z}};
}

// The part of the screen that the model and its shadow take, in whole pixels.
Cutting::Measures Measure(const Room& model, float pixelsPerMetre) {
  const Extent extent = ExtentOf(model);
  vec2 low(1e9f), high(-1e9f);
  const auto include = [&](vec3 point, float margin) {
    // A circle on the floor looks flattened: along viewUp its radius shrinks to 0.577, which 0.6
    // just covers.
    low = glm::min(low, OnScreen(point) - margin * vec2(1, 0.6f));
    high = glm::max(high, OnScreen(point) + margin * vec2(1, 0.6f));
  };
  for (const Face& face : model.faces) {
    for (const Corner& corner : face.corners) {
      include(Mirrored(corner.position), 0.04f);
      // The corner is dropped to the floor, where the shadow may spread around it.
      if (!extent.Hangs()) include(Mirrored(corner.position) * vec3(1, 0, 1), shadowReach);
    }
  }
  // Rounding up to whole pixels makes the sample count a multiple of samplesPerPixel. At 72 pixels
  // per metre, 1.01 m becomes 73 pixels and 146 samples.
  return {extent, (low + high) / 2.f, glm::ceil((high - low) * pixelsPerMetre) / pixelsPerMetre};
}

// Gives the index of its material.
int LayFloor(Room& model, const Extent& extent) {
  const int material = static_cast<int>(model.materials.size());
  model.materials.push_back({.first = floorColour, .second = floorColour});
  glm::mat4 below(1);
  below[3].y = -1;
  // For a hanging model the new material stays without faces, so no hit can be taken for the
  // floor.
  if (!extent.Hangs())
    ShapeBuilder(model.faces, below, material, 0).AddBox({4 * longestSide, 1, 4 * longestSide});
  return material;
}

// Paints one model: finds what each sample sees, measures the light there, and mixes the two.
class Easel {
 public:
  Easel(Room model, const Cutting::Measures& measures, float pixelsPerMetre)
      : pixelsPerMetre_(pixelsPerMetre),
        model_(std::move(model)),
        measures_(measures),
        floor_(LayFloor(model_, measures.extent)),
        tracer_(model_),
        samples_({Count(measures.size.x), Count(measures.size.y)}) {
    // The meter is needed only while the samples are filled; later steps read the stored
    // exposures.
    const LightMeter meter(model_, tracer_);
    samples_.ForEach([&](int x, int y, Sample& sample) { sample = Look(x, y, meter); });
  }

  Cutting Paint() const {
    const Grid<float> shadow = Shadow();
    Grid<vec4> paint(samples_.GetSize());
    paint.ForEach([&](int x, int y, vec4& value) {
      // Shadow colours are multiplied by their alpha here, so that mixing samples doesn't let
      // empty ones tint the result. WithoutEmptyBorders divides by alpha again.
      value = samples_.At(x, y).hit ? vec4(ColourAt(x, y), 1) : vec4(shadowColour, 1) * shadow.At(x, y);
    });
    return WithoutEmptyBorders(paint.Shrunk(samplesPerPixel));
  }

 private:
  Cutting WithoutEmptyBorders(const Grid<vec4>& paint) const {
    const ivec2 whole(paint.Width(), paint.Height());
    ivec2 low = whole, high(0);
    paint.ForEach([&](int x, int y, vec4 value) {
      if (value.a < faintest) return;
      // `low` is inclusive and `high` exclusive. A lone visible pixel at x = 10 gives 8 to 13,
      // which is 5 pixels with its border, unless the picture's edge is nearer.
      low = glm::max(glm::min(low, ivec2(x, y) - border), 0);
      high = glm::min(glm::max(high, ivec2(x, y) + 1 + border), whole);
    });
    const ivec2 size = high - low;
    Cutting cutting{measures_, Picture({size.x, size.y})};
    // The centre moves by the difference between the middles of the cut and the whole. For 20 to
    // 100 out of 100 pixels, that is 10 pixels to the right. The y is negated because rows run
    // down and viewUp runs up.
    cutting.measures.centre += vec2(low + high - whole) / 2.f / pixelsPerMetre_ * vec2(1, -1);
    cutting.measures.size = vec2(size) / pixelsPerMetre_;
    for (int y = 0; y < size.y; ++y) {
      for (int x = 0; x < size.x; ++x) {
        const vec4 value = paint.At(low.x + x, low.y + y);
        if (value.a >= faintest) cutting.picture.At(x, y) = ToPixel(vec3(value) / value.a, value.a);
      }
    }
    return cutting;
  }

  // The default exposure is full light, so a sample that isn't measured adds no shadow.
  struct Sample {
    std::optional<Hit> hit;  // none on the floor
    vec3 position{}, normal{};
    Exposure exposure{.sun = 1, .ambient = 1};
  };

  float SamplesPerMetre() const { return pixelsPerMetre_ * samplesPerPixel; }
  int Count(float metres) const { return static_cast<int>(std::round(metres * SamplesPerMetre())); }

  Sample Look(int x, int y, const LightMeter& meter) const {
    const vec2 at = measures_.centre +
                    (vec2(x + 0.5f, y + 0.5f) / SamplesPerMetre() - measures_.size / 2.f) * vec2(1, -1);
    // Starts well in front of the picture's plane, so that the model lies ahead of the ray.
    const vec3 from = Mirrored(viewRight * at.x + viewUp * at.y - viewForward * eyeDistance);
    const auto hit = tracer_.Trace(from, step_);
    if (!hit) return {};
    Sample sample{hit, from + step_ * hit->distance, hit->Normal(step_)};
    // The floor counts as no hit, but its position and normal stay, because Shadow needs them.
    if (hit->face->material == floor_) sample.hit.reset();
    // Floor out of the shadow's range is not measured, which saves its rays.
    if (sample.hit || Nearness(sample.position) > 0)
      sample.exposure = meter.Measure(sample.position, sample.normal, QuasiRandom(x, y));
    return sample;
  }

  // From 1 beneath the model to 0 where its shadow must have ended.
  float Nearness(vec3 onFloor) const {
    const vec3 point = Mirrored(onFloor),
               nearest = glm::clamp(point, measures_.extent.low, measures_.extent.high);
    // Only the distance along the floor counts. At 0.2125 m the result is 0.5, and from 0.425 m on
    // it is 0, short of shadowReach, which leaves room for the blur.
    return 1 - glm::smoothstep(0.f, shadowReach * 0.85f, glm::length((point - nearest) * vec3(1, 0, 1)));
  }

  Grid<float> Shadow() const {
    constexpr float sunShare = 0.3f, skyShare = 0.6f, beneath = 0.4f, fadingSamples = 14;
    Grid<float> shadow(samples_.GetSize());
    if (measures_.extent.Hangs()) return shadow;
    samples_.ForEach([&](int x, int y, const Sample& sample) {
      const float dark = sunShare * (1 - sample.exposure.sun) + skyShare * (1 - sample.exposure.ambient);
      // Samples of the model get darkness only near the floor. It is not seen there, but the blur
      // carries it out to the floor around the foot of the model.
      shadow.At(x, y) = sample.hit ? beneath * (sample.position.y < 0.15f) : dark * Nearness(sample.position);
    });
    shadow = shadow.Blurred(3);
    shadow.ForEach([&](int x, int y, float& value) {
      // Fades to 0 at the picture's edge, so that no shadow ends in a hard line. A sample 7 away
      // from the edge keeps half.
      value *=
          std::min(1.f, std::min({x, y, shadow.Width() - 1 - x, shadow.Height() - 1 - y}) / fadingSamples);
    });
    return shadow;
  }

  // Few rays are cast for each sample, so it shares the light with neighbours on the same surface.
  Exposure SmoothExposure(int x, int y) const {
    constexpr int reach = 2;
    const Sample& own = samples_.At(x, y);
    Exposure sum, mean;
    float count = 0;
    for (int dy = -reach; dy <= reach; ++dy) {
      for (int dx = -reach; dx <= reach; ++dx) {
        const Sample& other = samples_.Nearest(x + dx, y + dy);
        // Normals may differ by about 37 degrees and positions by 6 cm. This keeps light from
        // leaking around sharp edges or onto things farther back.
        if (glm::dot(own.normal, other.normal) < 0.8f || glm::distance(own.position, other.position) > 0.06f)
          continue;
        sum.Add(other.exposure, 1);
        ++count;
      }
    }
    mean.Add(sum, 1 / std::max(count, 1.f));
    return mean;
  }

  // A line runs along what stands in front of something else, which keeps things apart on any floor.
  float InkAt(int x, int y) const {
    // Floor and emptiness count as very far away, so the outline against them gets the full line.
    const auto depth = [&](int dx, int dy) {
      const Sample& sample = samples_.Nearest(x + dx, y + dy);
      return sample.hit ? sample.hit->distance : 2 * eyeDistance;
    };
    // Only a farther neighbour gives a positive step, so the line falls on the nearer thing. A
    // step of 0.14 m gives 0.5, and ColourAt then keeps 70% of the light.
    return glm::smoothstep(0.08f, 0.2f,
                           std::max({depth(-1, 0), depth(1, 0), depth(0, -1), depth(0, 1)}) - depth(0, 0));
  }

  // Must be called only for samples with a hit, as Paint does.
  vec3 ColourAt(int x, int y) const {
    const Sample& sample = samples_.At(x, y);
    return ToScreenColour(Shade(model_, *sample.hit, sample.position, step_, SmoothExposure(x, y)) *
                          (1 - 0.6f * InkAt(x, y)));
  }

  // The order of these fields matters, because they are initialised in it: LayFloor must extend
  // model_ before tracer_ is built from it.
  const vec3 step_ = Mirrored(viewForward);
  float pixelsPerMetre_;
  Room model_;
  Cutting::Measures measures_;
  int floor_;
  RayTracer tracer_;
  Grid<Sample> samples_;
};

// Stands as raw memory before the pixels in ToBytes, so a change to its layout makes kept pictures
// unreadable.
struct Head {
  Cutting::Measures measures;
  Size pixels;
};

size_t BytesOf(Size size) {
  return sizeof(Pixel) * size.width * size.height;
}

}  // namespace

Cutting Cutting::Paint(Room model, float detail) {
  const float pixelsPerMetre = usualPixelsPerMetre * detail;
  // Measured before the floor is laid, which would otherwise count as part of the model.
  const Measures measures = Measure(model, pixelsPerMetre);
  return Easel(std::move(model), measures, pixelsPerMetre).Paint();
}

vec2 Cutting::PlaceOf(int x, int y) const {
  const Size size = picture.GetSize();
  return measures.centre +
         (vec2(x + 0.5f, y + 0.5f) / vec2(size.width, size.height) - 0.5f) * measures.size * vec2(1, -1);
}

std::string Cutting::ToBytes() const {
  const Head head{measures, picture.GetSize()};
  return std::string(reinterpret_cast<const char*>(&head), sizeof head)
      .append(reinterpret_cast<const char*>(&picture.At(0, 0)), BytesOf(head.pixels));
}

Cutting Cutting::FromBytes(const std::string& bytes) {
  Head head;
  if (bytes.size() >= sizeof head) std::memcpy(&head, bytes.data(), sizeof head);
  // The copy below takes as many bytes as the head announces, so the length must match exactly.
  if (bytes.size() != sizeof head + BytesOf(head.pixels))
    throw std::runtime_error("a kept picture is damaged");
  Cutting cutting{head.measures, Picture(head.pixels)};
  std::memcpy(&cutting.picture.At(0, 0), bytes.data() + sizeof head, BytesOf(head.pixels));
  return cutting;
}

}  // namespace ContentBuilder
