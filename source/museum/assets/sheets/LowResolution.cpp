#include "museum/assets/sheets/LowResolution.h"

namespace Vantorel::Museum {

using Engine::Picture;

namespace {

constexpr int kChannels = 4, kColorChannels = 3, kAlpha = 3;
constexpr int kWeightOfTransparentPixel = 1;  // an opaque pixel has the weight 256

// The range of rows or columns in the picture that becomes one row or column of the copy.
struct SourceRange {
  int first, end;
};

SourceRange SourceRangeOf(int rowOrColumnOfCopy, int pictureLength) {
  const int first = rowOrColumnOfCopy * pictureLength / kLowResolutionSide;
  const int firstOfNext = (rowOrColumnOfCopy + 1) * pictureLength / kLowResolutionSide;
  return {first, std::max(first + 1, firstOfNext)};
}

// Computes the average colour of a block of pixels. Opaque pixels have more weight, otherwise the colours of
// transparent pixels would darken the edges.
void ComputeAverage(const Picture& picture, SourceRange columns, SourceRange rows, uint8_t* averagePixel) {
  uint64_t weightedColors[kColorChannels]{}, alphaSum = 0, pixelCount = 0;
  for (int y = rows.first; y < rows.end; ++y) {
    for (int x = columns.first; x < columns.end; ++x, ++pixelCount) {
      const uint8_t* pixel = &picture.pixels[(static_cast<size_t>(y) * picture.width + x) * kChannels];
      const int opacityWeight = pixel[kAlpha] + kWeightOfTransparentPixel;
      for (int channel = 0; channel < kColorChannels; ++channel)
        weightedColors[channel] += pixel[channel] * opacityWeight;
      alphaSum += pixel[kAlpha];
    }
  }
  const uint64_t weightSum = alphaSum + pixelCount * kWeightOfTransparentPixel;
  for (int channel = 0; channel < kColorChannels; ++channel)
    averagePixel[channel] = static_cast<uint8_t>(weightedColors[channel] / weightSum);
  averagePixel[kAlpha] = static_cast<uint8_t>(alphaSum / pixelCount);
}

}  // namespace

Picture LowResolutionCopy(const Picture& picture) {
  Picture copy(kLowResolutionSide, kLowResolutionSide);
  uint8_t* pixel = copy.pixels.data();
  for (int y = 0; y < copy.height; ++y) {
    for (int x = 0; x < copy.width; ++x, pixel += kChannels)
      ComputeAverage(picture, SourceRangeOf(x, picture.width), SourceRangeOf(y, picture.height), pixel);
  }
  return copy;
}

}  // namespace Vantorel::Museum
