#include "engine/canvas/effects/Dissolve.h"

#include <numeric>
#include <random>

namespace Engine {
namespace {

constexpr int kCloudSize = 128;

// Returns a square of smooth random values that can be tiled without a seam. They are interpolated between
// `cells` random values in each direction.
std::vector<float> SmoothNoise(int cells, std::minstd_rand& random) {
  std::vector<float> values(static_cast<size_t>(cells) * cells), pixels;
  for (float& value : values) value = std::uniform_real_distribution<float>(0, 1)(random);
  const auto valueAt = [&](int x, int y) { return values[y % cells * cells + x % cells]; };
  const auto smoothstep = [](float t) { return t * t * (3 - 2 * t); };
  for (int y = 0; y < kCloudSize; ++y) {
    for (int x = 0; x < kCloudSize; ++x) {
      const Vec2 position = Vec2(x, y) * (static_cast<float>(cells) / kCloudSize);
      const int left = static_cast<int>(position.x), top = static_cast<int>(position.y);
      const float across = smoothstep(position.x - static_cast<float>(left)),
                  down = smoothstep(position.y - static_cast<float>(top));
      const float upper = Mix(valueAt(left, top), valueAt(left + 1, top), across),
                  lower = Mix(valueAt(left, top + 1), valueAt(left + 1, top + 1), across);
      pixels.push_back(Mix(upper, lower, down));
    }
  }
  return pixels;
}

// Creates a picture of clouds in which every brightness is equally frequent, so that a graphic dissolves at a
// constant rate.
Picture PaintClouds() {
  constexpr int kSeed = 7;
  std::minstd_rand random(kSeed);
  std::vector<float> noise(kCloudSize * kCloudSize);
  for (const int cells : {4, 8, 16, 32}) {
    const auto layer = SmoothNoise(cells, random);
    for (size_t i = 0; i < noise.size(); ++i) noise[i] += layer[i] / static_cast<float>(cells);
  }
  std::vector<int> pixelsByNoise(noise.size());
  std::iota(pixelsByNoise.begin(), pixelsByNoise.end(), 0);
  std::ranges::sort(pixelsByNoise, {}, [&](int pixel) { return noise[pixel]; });
  Picture clouds(kCloudSize, kCloudSize);
  for (size_t rank = 0; rank < pixelsByNoise.size(); ++rank) {
    const auto equallyFrequentShade = static_cast<uint8_t>(rank * 256 / pixelsByNoise.size());
    std::fill_n(clouds.pixels.begin() + pixelsByNoise[rank] * 4, 4, equallyFrequentShade);
  }
  return clouds;
}

// Returns the default noise. It is created once and shared, and released when no Dissolve uses it any more.
SpriteRef DefaultNoise() {
  static std::weak_ptr<const Sprite> cached;
  SpriteRef clouds = cached.lock();
  if (!clouds) cached = clouds = SpriteFromTexture(std::make_shared<Texture>(PaintClouds()));
  return clouds;
}

}  // namespace

void Dissolve::OnCreate() {
  if (!noise) noise = DefaultNoise();
}

void Dissolve::Write(PixelEffectParameters& parameters, Vec2 size) const {
  const Rect frame = noise->Uv();
  const Vec2 scale = noiseScale * size / std::max({size.x, size.y, 1e-6f});
  parameters.dissolve = {Vec4(std::clamp(amount, 0.f, 1.f), std::max(edgeWidth, 0.02f), 0, 0),
                         Vec4(edgeColor.r, edgeColor.g, edgeColor.b, edgeColor.a), Vec4(scale, noiseOffset),
                         Vec4(frame.x, frame.y, frame.width, frame.height)};
}

const Texture* Dissolve::AdditionalShaderTexture() const {
  return noise->texture.get();
}

}  // namespace Engine
