#include "scenes/Rules.h"

#include <fmt/format.h>

#include <stdexcept>
#include <utility>

#include "scenes/Camera.h"
#include "scenes/Colours.h"

namespace ContentBuilder {

namespace {

constexpr size_t fewestLayers = 40;
constexpr int mostRoomsPerThing = 3;
constexpr float leastSeen = 0.65f, leastOfAThird = 0.4f, leastContrast = 0.13f;
constexpr int outlineWidth = 4;

bool IsOpaque(const Picture& picture, glm::ivec2 pixel) {
  const auto [width, height] = picture.GetSize();
  return pixel.x >= 0 && pixel.y >= 0 && pixel.x < width && pixel.y < height &&
         picture.At(pixel.x, pixel.y).alpha >= 200;
}

// Measures how visible a layer is, and marks its pixels in `covered` for the layers behind it.
Visibility MeasureLayer(const Layer& layer, const Picture& whole, Grid<uint8_t>& covered) {
  const auto [width, height] = layer.picture.GetSize();
  const auto colourAt = [&](glm::ivec2 pixel) {
    return ColourOf(whole.At(std::clamp(layer.at.x + pixel.x, 0, levelPictureSize.width - 1),
                             std::clamp(layer.at.y + pixel.y, 0, levelPictureSize.height - 1)));
  };
  std::vector<glm::ivec2> solid;
  glm::ivec2 low(levelPictureSize.width), high(0);
  for (int i = 0; i < width * height; ++i) {
    const glm::ivec2 pixel(i % width, i / width);
    if (!IsOpaque(layer.picture, pixel)) continue;
    solid.push_back(pixel);
    low = glm::min(low, pixel), high = glm::max(high, pixel + 1);
  }
  Visibility visibility{.length = std::max({high.x - low.x, high.y - low.y, 0}),
                        .pixels = static_cast<int>(solid.size())};
  const int along = high.y - low.y > high.x - low.x;
  std::array<vec2, 3> thirds{};  // the visible and the total number of pixels in each third
  int steps = 0;
  for (const glm::ivec2 pixel : solid) {
    vec2& third = thirds[(pixel[along] - low[along]) * 3 / visibility.length];
    ++third.y;
    if (std::exchange(covered.At(layer.at.x + pixel.x, layer.at.y + pixel.y), true)) continue;
    ++visibility.seen;
    ++third.x;
    for (const glm::ivec2 way : {glm::ivec2(1, 0), {-1, 0}, {0, 1}, {0, -1}}) {
      const glm::ivec2 outside = pixel + way * outlineWidth;
      if (IsOpaque(layer.picture, outside)) continue;
      visibility.contrast += glm::distance(colourAt(pixel), colourAt(outside)) / std::sqrt(3.f);
      ++steps;
    }
  }
  visibility.seen /= std::max(visibility.pixels, 1);
  visibility.least = 1;
  for (const vec2 third : thirds)
    visibility.least = std::min(visibility.least, third.x / std::max(third.y, 1.f));
  visibility.contrast /= std::max(steps, 1);
  return visibility;
}

}  // namespace

std::vector<Visibility> MeasureVisibility(const LevelPicture& level) {
  const Picture whole = level.Flattened();
  Grid<uint8_t> covered(levelPictureSize);
  std::vector<Visibility> visibilities(level.layers.size());
  for (size_t i = visibilities.size(); i-- > 0;)
    visibilities[i] = MeasureLayer(level.layers[i], whole, covered);
  return visibilities;
}

bool IsClearOfBorder(Point at, Size size) {
  const vec2 whole(levelPictureSize.width, levelPictureSize.height), strip = whole * vec2(0.08f, 0.07f);
  return at.x >= strip.x && at.y >= strip.y && at.x + size.width <= whole.x - strip.x &&
         at.y + size.height <= whole.y - strip.y;
}

const char* ReasonWhyUnfair(const Layer& layer, const Visibility& visibility) {
  if (!IsClearOfBorder(layer.at, layer.picture.GetSize())) return "is too close to the border";
  if (visibility.length < shortestLength || visibility.pixels * visibility.seen < fewestPixels)
    return "is too small";
  if (visibility.seen < leastSeen) return "is hidden too well";
  if (visibility.least < leastOfAThird) return "shows too little of its shape";
  if (visibility.contrast < leastContrast) return "looks too much like what is around it";
  return nullptr;
}

void CheckRules(const LevelPicture& level, const std::vector<Visibility>& visibilities) {
  std::set<std::string> names;
  size_t findable = 0;
  for (size_t i = 0; i < level.layers.size(); ++i) {
    const Layer& layer = level.layers[i];
    if (!names.insert(layer.name).second)
      throw std::runtime_error(fmt::format("\"{}\" is there twice", layer.name));
    if (!layer.findable) continue;
    if (const char* fault = ReasonWhyUnfair(layer, visibilities[i]))
      throw std::runtime_error(fmt::format("\"{}\" {}", layer.name, fault));
    ++findable;
  }
  if (level.layers.size() < fewestLayers || findable < findablePerLevel) {
    throw std::runtime_error(
        fmt::format("{} has {} layers and {} things to find, but needs {} and {}: list more things, or make "
                    "more free space",
                    level.name, level.layers.size(), findable, fewestLayers, findablePerLevel));
  }
}

void CheckRoomsPerThing(const std::map<std::string, std::vector<std::string>>& thingsByPlace) {
  std::map<std::string, int> places;
  for (const auto& [place, things] : thingsByPlace) {
    for (const std::string& thing : things) {
      if (++places[thing] > mostRoomsPerThing)
        throw std::runtime_error(
            fmt::format("\"{}\" is listed in more than {} rooms", thing, mostRoomsPerThing));
    }
  }
}

}  // namespace ContentBuilder
