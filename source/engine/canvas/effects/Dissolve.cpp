#include "engine/canvas/effects/Dissolve.h"

#include <numeric>
#include <random>

namespace Engine {
namespace {

constexpr int kPictureSize = 128;  // width and height in pixels

// Returns a square of smooth random values that can be tiled without a seam. `cells` is the number of random
// values in each direction, and the values between them are interpolated.
std::vector<float> SmoothNoise(int cells, std::minstd_rand& random) {
  std::vector<float> randomValues(static_cast<size_t>(cells) * cells), pixels;
  for (float& value : randomValues) value = std::uniform_real_distribution<float>(0, 1)(random);
  const auto valueAt = [&](int x, int y) { return randomValues[y % cells * cells + x % cells]; };
  const auto smoothstep = [](float t) { return t * t * (3 - 2 * t); };
  for (int y = 0; y < kPictureSize; ++y) {
    for (int x = 0; x < kPictureSize; ++x) {
      const Vec2 position = Vec2(x, y) * (static_cast<float>(cells) / kPictureSize);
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

// Returns the sum of large, strong noise and of finer and weaker noise.
std::vector<float> CloudNoise() {
  constexpr int kSeed = 7;
  std::minstd_rand random(kSeed);
  std::vector<float> noise(kPictureSize * kPictureSize);
  for (const int cells : {4, 8, 16, 32}) {
    const auto layer = SmoothNoise(cells, random);
    for (size_t i = 0; i < noise.size(); ++i) noise[i] += layer[i] / static_cast<float>(cells);
  }
  return noise;
}

// Creates a picture of clouds in which every brightness is equally frequent, so that a graphic dissolves at a
// constant rate.
Picture PaintClouds() {
  const std::vector<float> noise = CloudNoise();
  std::vector<int> pixelsFromDarkToBright(noise.size());
  std::iota(pixelsFromDarkToBright.begin(), pixelsFromDarkToBright.end(), 0);
  std::ranges::sort(pixelsFromDarkToBright, {}, [&](int pixel) { return noise[pixel]; });
  Picture clouds(kPictureSize, kPictureSize);
  constexpr int kBrightnessLevels = 256, kChannels = 4;
  for (size_t i = 0; i < pixelsFromDarkToBright.size(); ++i) {
    const auto brightness = static_cast<uint8_t>(i * kBrightnessLevels / pixelsFromDarkToBright.size());
    std::fill_n(clouds.pixels.begin() + pixelsFromDarkToBright[i] * kChannels, kChannels, brightness);
  }
  return clouds;
}

// Returns the default noise. It is shared, and released when no Dissolve uses it any more.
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
