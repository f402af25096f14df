/*
 * Measures how much of each layer can be seen in a finished level, and throws if the level would
 * be unfair. MeasureVisibilityOfLayers walks through the layers with one shared grid of covered
 * pixels, and CheckItemsCanBeFound then compares the results with the limits. Both use the same
 * index for a layer and its measurements, so the layers must not be reordered in between. The
 * check of items per room is independent of this and needs only the lists of items.
 */
#include "scenes/Rules.h"

#include <fmt/format.h>

#include <stdexcept>

#include "scenes/Camera.h"
#include "scenes/Colours.h"

namespace ContentBuilder {

namespace {

constexpr size_t fewestLayers = 40;
constexpr int mostRoomsPerItem = 3;
// A third may be covered more than the layer as a whole, but not so much that the item loses its
// shape.
constexpr float leastVisibleFraction = 0.65f, leastVisibleFractionOfThird = 0.4f, leastContrast = 0.13f;
// Contrast is measured between a pixel and the one this many pixels further out, so that a blurred
// edge isn't compared with itself.
constexpr int outlineWidth = 4;

// Pixels outside the picture count as transparent, so callers may ask for any position. Faint
// pixels neither add to the size of a layer nor cover others.
bool IsOpaque(const Picture& picture, glm::ivec2 pixel) {
  const auto [width, height] = picture.GetSize();
  return pixel.x >= 0 && pixel.y >= 0 && pixel.x < width && pixel.y < height &&
         picture.At(pixel.x, pixel.y).alpha >= 200;
}

// The opaque pixels of a layer, and the corners of the rectangle around them.
struct OpaqueArea {
  std::vector<glm::ivec2> pixels;
  // The corners start the wrong way round, so that the first opaque pixel sets both. Without
  // opaque pixels, high - low stays negative.
  glm::ivec2 low{levelPictureSize.width}, high{0};
};

OpaqueArea FindOpaqueArea(const Picture& picture) {
  const auto [width, height] = picture.GetSize();
  OpaqueArea area;
  for (int i = 0; i < width * height; ++i) {
    const glm::ivec2 pixel(i % width, i / width);
    if (!IsOpaque(picture, pixel)) continue;
    area.pixels.push_back(pixel);
    area.low = glm::min(area.low, pixel);
    // `high` lies just beyond the last pixel: columns 3 to 7 give 8 - 3 = 5 pixels.
    area.high = glm::max(area.high, pixel + 1);
  }
  return area;
}

// Sums up the colour differences between a layer's edge and its surroundings in the finished picture.
class ContrastMeter {
 public:
  ContrastMeter(const Layer& layer, const Picture& finishedPicture)
      : layer_(layer), finishedPicture_(finishedPicture) {}

  // Adds up to four comparisons, one for each direction in which the layer ends within
  // outlineWidth. Pixels deep inside the layer add nothing.
  void AddPixel(glm::ivec2 pixel) {
    for (const glm::ivec2 direction : {glm::ivec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
      const glm::ivec2 outside = pixel + direction * outlineWidth;
      if (IsOpaque(layer_.picture, outside)) continue;
      // The distance from black to white is the square root of 3, so the division brings the
      // largest difference to 1.
      sum_ += glm::distance(ColourAt(pixel), ColourAt(outside)) / std::sqrt(3.f);
      ++count_;
    }
  }
  // Without any visible edge the sum is 0, and dividing by at least 1 gives a contrast of 0.
  float Mean() const { return sum_ / std::max(count_, 1); }

 private:
  // Converts a position in the layer to one in the level's picture. Positions beyond the border
  // use the nearest pixel on it.
  vec3 ColourAt(glm::ivec2 pixel) const {
    return ColourOf(finishedPicture_.At(std::clamp(layer_.at.x + pixel.x, 0, levelPictureSize.width - 1),
                                        std::clamp(layer_.at.y + pixel.y, 0, levelPictureSize.height - 1)));
  }

  const Layer& layer_;
  const Picture& finishedPicture_;
  float sum_ = 0;
  int count_ = 0;
};

// Counts the visible pixels of a layer, or of one part of it.
struct PixelCounter {
  float visible = 0, all = 0;

  // A part without opaque pixels has a visible fraction of 0.
  float VisibleFraction() const { return visible / std::max(all, 1.f); }
};

// Measures how visible a layer is. Layers must be measured from the front to the back.
// `coveredByNearerLayers` contains 1 for each pixel of the level's picture that a layer in front of this one
// covers. This function also sets the pixels of the measured layer to 1.
LayerVisibility MeasureLayer(const Layer& layer, const Picture& finishedPicture,
                             Grid<uint8_t>& coveredByNearerLayers) {
  const auto [pixels, low, high] = FindOpaqueArea(layer.picture);
  const glm::ivec2 size = high - low;
  // The 0 handles a layer without opaque pixels, whose size is negative. The loop below then
  // doesn't run, so nothing is divided by this length.
  const int length = std::max({size.x, size.y, 0});
  const int longerAxis = size.y > size.x ? 1 : 0;  // index of x or y in a vector
  PixelCounter allOfLayer;
  std::array<PixelCounter, 3> thirdsOfLayer;
  ContrastMeter contrast(layer, finishedPicture);
  for (const glm::ivec2 pixel : pixels) {
    // With a length of 60, offsets 0 to 19 belong to the first third, 20 to 39 to the second and
    // 40 to 59 to the last. The offset is always less than the length, so the index never reaches
    // 3.
    PixelCounter& third = thirdsOfLayer[(pixel[longerAxis] - low[longerAxis]) * 3 / length];
    ++allOfLayer.all;
    ++third.all;
    uint8_t& isCovered = coveredByNearerLayers.At(layer.at.x + pixel.x, layer.at.y + pixel.y);
    if (!isCovered) {
      ++allOfLayer.visible;
      ++third.visible;
      contrast.AddPixel(pixel);
    }
    // Layers further back find this pixel covered. It is set for layers that aren't findable too,
    // because they hide things just as well.
    isCovered = true;
  }
  const float visibleFractionOfMostCoveredThird =
      std::min({thirdsOfLayer[0].VisibleFraction(), thirdsOfLayer[1].VisibleFraction(),
                thirdsOfLayer[2].VisibleFraction()});
  return {.length = length,
          .pixels = static_cast<int>(pixels.size()),
          .seen = allOfLayer.VisibleFraction(),
          .least = visibleFractionOfMostCoveredThird,
          .contrast = contrast.Mean()};
}

void CheckEnoughLayersAndItems(const LevelPicture& level, size_t findableItems) {
  if (level.layers.size() < fewestLayers || findableItems < findablePerLevel) {
    throw std::runtime_error(
        fmt::format("{} has {} layers and {} things to find, but needs {} and {}: list more things, or make "
                    "more free space",
                    level.name, level.layers.size(), findableItems, fewestLayers, findablePerLevel));
  }
}

}  // namespace

std::vector<LayerVisibility> MeasureVisibilityOfLayers(const LevelPicture& level) {
  const Picture finishedPicture = level.Flattened();
  Grid<uint8_t> coveredByNearerLayers(levelPictureSize);
  std::vector<LayerVisibility> visibilities(level.layers.size());
  // The index is compared before it is decreased, so the loop includes layer 0 and the unsigned
  // index doesn't wrap around within it.
  for (size_t i = visibilities.size(); i-- > 0;)  // from the front to the back
    visibilities[i] = MeasureLayer(level.layers[i], finishedPicture, coveredByNearerLayers);
  return visibilities;
}

bool IsVisibleOnAllScreenSizes(Point topLeft, Size size) {
  // In a picture 1000 pixels wide, an item must lie between 80 and 920.
  const vec2 whole(levelPictureSize.width, levelPictureSize.height), strip = whole * vec2(0.08f, 0.07f);
  return topLeft.x >= strip.x && topLeft.y >= strip.y && topLeft.x + size.width <= whole.x - strip.x &&
         topLeft.y + size.height <= whole.y - strip.y;
}

// Returns the first reason that applies, worded to follow the name of the item in an error
// message.
const char* ReasonWhyTooHardToFind(const Layer& hiddenItem, const LayerVisibility& visibilityOfItem) {
  if (!IsVisibleOnAllScreenSizes(hiddenItem.at, hiddenItem.picture.GetSize()))
    return "is too close to the border";
  if (visibilityOfItem.length < shortestLength ||
      visibilityOfItem.pixels * visibilityOfItem.seen < fewestPixels)
    return "is too small";
  if (visibilityOfItem.seen < leastVisibleFraction) return "is hidden too well";
  if (visibilityOfItem.least < leastVisibleFractionOfThird) return "shows too little of its shape";
  if (visibilityOfItem.contrast < leastContrast) return "looks too much like what is around it";
  return nullptr;
}

void CheckItemsCanBeFound(const LevelPicture& level, const std::vector<LayerVisibility>& visibilityOfLayers) {
  std::set<std::string> names;
  size_t findableItems = 0;
  for (size_t i = 0; i < level.layers.size(); ++i) {
    const Layer& layer = level.layers[i];
    // Names are compared for all layers, also for those that the player doesn't have to find.
    const bool isNewName = names.insert(layer.name).second;
    if (!isNewName) throw std::runtime_error(fmt::format("\"{}\" is there twice", layer.name));
    if (!layer.findable) continue;
    if (const char* reason = ReasonWhyTooHardToFind(layer, visibilityOfLayers[i]))
      throw std::runtime_error(fmt::format("\"{}\" {}", layer.name, reason));
    ++findableItems;
  }
  // The totals are checked last, so a problem with a single item is reported first.
  CheckEnoughLayersAndItems(level, findableItems);
}

void CheckNoItemIsInTooManyRooms(const std::map<std::string, std::vector<std::string>>& itemsByRoom) {
  std::map<std::string, int> roomCounts;
  for (const auto& [room, items] : itemsByRoom) {
    for (const std::string& item : items) {
      // The fourth listing of an item throws. Two listings in the same room count twice.
      if (++roomCounts[item] > mostRoomsPerItem)
        throw std::runtime_error(
            fmt::format("\"{}\" is listed in more than {} rooms", item, mostRoomsPerItem));
    }
  }
}

}  // namespace ContentBuilder
