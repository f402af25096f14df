#include "scenes/Rules.h"

#include <fmt/format.h>

#include <set>
#include <stdexcept>
#include <utility>

#include "scenes/Camera.h"

namespace ContentBuilder {

namespace {

constexpr size_t fewestLayers = 40, fewestFindable = 26;
constexpr int shortestLength = 70, fewestPixels = 600;
constexpr float leastSeen = 0.5f;

// The pixels of a layer that are solid, and how many of them show.
struct Sight {
  int solid = 0, seen = 0;
};

Sight LookAt(const Layer& layer, Grid<uint8_t>& covered) {
  Sight sight;
  const auto [width, height] = layer.picture.GetSize();
  for (int i = 0; i < width * height; ++i) {
    const int x = layer.at.x + i % width, y = layer.at.y + i / width;
    if (layer.picture.At(i % width, i / width).alpha < 200 || !covered.Has(x, y)) continue;
    ++sight.solid;
    if (!std::exchange(covered.At(x, y), true)) ++sight.seen;
  }
  return sight;
}

const char* FaultOf(const Layer& layer, Sight sight) {
  const Size size = layer.picture.GetSize();
  if (!IsClearOfBorder(layer.at, size)) return "is too close to the border";
  if (std::max(size.width, size.height) < shortestLength || sight.solid < fewestPixels) return "is too small";
  if (sight.seen < leastSeen * sight.solid) return "is hidden too well";
  return nullptr;
}

}  // namespace

bool IsClearOfBorder(Point at, Size size) {
  const vec2 whole(sceneSize.width, sceneSize.height), strip = whole * vec2(0.08f, 0.07f);
  return at.x >= strip.x && at.y >= strip.y && at.x + size.width <= whole.x - strip.x &&
         at.y + size.height <= whole.y - strip.y;
}

void CheckRules(const Scene& scene) {
  Grid<uint8_t> covered(sceneSize);
  std::set<std::string> names;
  size_t findable = 0;
  for (size_t i = scene.layers.size(); i-- > 0;) {
    const Layer& layer = scene.layers[i];
    if (!names.insert(layer.name).second)
      throw std::runtime_error(fmt::format("\"{}\" is there twice", layer.name));
    const Sight sight = LookAt(layer, covered);
    if (!layer.findable) continue;
    if (const char* fault = FaultOf(layer, sight))
      throw std::runtime_error(fmt::format("\"{}\" {}", layer.name, fault));
    ++findable;
  }
  if (scene.layers.size() < fewestLayers || findable < fewestFindable) {
    throw std::runtime_error(fmt::format(
        "has {} layers and {} things to find, but needs {} and {}: give it more things or more ledges",
        scene.layers.size(), findable, fewestLayers, fewestFindable));
  }
}

}  // namespace ContentBuilder
