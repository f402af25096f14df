#include "films/Storyboard.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace ContentBuilder {

namespace {

// Reads the settings of a JSON object one by one, and removes them. Settings that are left over are misspelt.
class Settings {
 public:
  explicit Settings(Json json) : left_(std::move(json)) {}

  template <class T>
  Settings& Take(const char* name, T& value) {
    if (left_.contains(name)) left_.at(name).get_to(value);
    left_.erase(name);
    return *this;
  }

  const Json& Left() const { return left_; }

  void CheckNoneLeft() const {
    if (!left_.empty())
      throw std::runtime_error(fmt::format("there is no setting \"{}\"", left_.begin().key()));
  }

 private:
  Json left_;
};

}  // namespace

double Track::At(double seconds, bool steady) const {
  const auto next = std::ranges::find_if(keys, [&](const auto& key) { return key[0] > seconds; });
  if (next == keys.begin()) return keys.front()[1];
  if (next == keys.end()) return keys.back()[1];
  const auto [start, from] = *(next - 1);
  const auto [end, to] = *next;
  const double share = (seconds - start) / (end - start);
  return std::lerp(from, to, steady ? share : share * share * (3 - 2 * share));
}

void from_json(const Json& json, Track& track) {
  if (json.is_number()) {
    track = Track(json.get<double>());
    return;
  }
  json.get_to(track.keys);
  if (track.keys.empty() || !std::ranges::is_sorted(track.keys, {}, [](const auto& key) { return key[0]; }))
    throw std::runtime_error(fmt::format("the times of {} are not in order", json.dump()));
}

void from_json(const Json& json, FilmLayer& layer) {
  Settings settings(json);
  settings.Take("drawing", layer.drawing).Take("style", layer.style).Take("emoji", layer.emoji);
  settings.Take("size", layer.size).Take("x", layer.x).Take("y", layer.y).Take("scale", layer.scale);
  settings.Take("turn", layer.turn).Take("opacity", layer.opacity).Take("steady", layer.steady);
  settings.Take("layers", layer.layers);
  settings.CheckNoneLeft();
}

void from_json(const Json& json, Shot& shot) {
  Settings(json).Take("seconds", shot.seconds).Take("fade", shot.fade).Left().get_to(shot.scene);
}

void from_json(const Json& json, Storyboard& storyboard) {
  Settings settings(json);
  settings.Take("size", storyboard.size).Take("framesPerSecond", storyboard.framesPerSecond);
  settings.Take("quality", storyboard.quality).Take("shots", storyboard.shots).Take("as", storyboard.as);
  settings.CheckNoneLeft();
}

double Storyboard::Seconds() const {
  double seconds = 0;
  for (const Shot& shot : shots) seconds += shot.seconds;
  return seconds;
}

}  // namespace ContentBuilder
