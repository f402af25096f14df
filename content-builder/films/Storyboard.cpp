/*
 * Reads storyboards from JSON and calculates the values of animated numbers. The from_json
 * functions call each other through the JSON library: a storyboard reads its shots, a shot its
 * scene, and a layer its numbers and the layers above it. Settings that are left out keep the
 * defaults of the structs, and an unknown one throws at any level.
 */
#include "films/Storyboard.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace ContentBuilder {

namespace {

// Reads the settings of a JSON object one by one, and removes them. CheckAllRead throws if any are left
// over, because they are misspelt.
class Settings {
 public:
  explicit Settings(Json json) : unread_(std::move(json)) {}

  template <class T>
  Settings& Read(const char* name, T& value) {
    // If the setting is absent, the value stays as it is. Erasing an absent name does nothing, but
    // it throws if the JSON isn't an object.
    if (unread_.contains(name)) unread_.at(name).get_to(value);
    unread_.erase(name);
    return *this;
  }

  const Json& Unread() const { return unread_; }

  void CheckAllRead() const {
    if (!unread_.empty())
      throw std::runtime_error(fmt::format("there is no setting \"{}\"", unread_.begin().key()));
  }

 private:
  Json unread_;
};

}  // namespace

double AnimatedNumber::ValueAt(double timeInSeconds, bool atConstantSpeed) const {
  const auto next = std::ranges::find_if(keys, [&](const auto& key) { return key[0] > timeInSeconds; });
  if (next == keys.begin()) return keys.front()[1];
  if (next == keys.end()) return keys.back()[1];
  const auto [start, from] = *(next - 1);
  const auto [end, to] = *next;
  // The end is later than the current time and the start isn't, so this never divides by 0. From
  // 10 at second 0 to 20 at second 2, the time 0.5 gives the fraction 0.25. The value is 12.5 at
  // constant speed, and about 11.56 otherwise.
  const double fraction = (timeInSeconds - start) / (end - start);
  const double smoothFraction = fraction * fraction * (3 - 2 * fraction);
  return std::lerp(from, to, atConstantSpeed ? fraction : smoothFraction);
}

void from_json(const Json& json, AnimatedNumber& number) {
  if (json.is_number()) {
    number = AnimatedNumber(json.get<double>());
    return;
  }
  json.get_to(number.keys);
  // ValueAt needs at least one pair, and times in order. Two pairs may have the same time, which
  // makes the value jump to the second one.
  if (number.keys.empty() || !std::ranges::is_sorted(number.keys, {}, [](const auto& key) { return key[0]; }))
    throw std::runtime_error(fmt::format("the times of {} are not in order", json.dump()));
}

void from_json(const Json& json, FilmLayer& layer) {
  Settings settings(json);
  settings.Read("drawing", layer.drawing).Read("style", layer.style).Read("emoji", layer.emoji);
  settings.Read("size", layer.size).Read("x", layer.x).Read("y", layer.y).Read("scale", layer.scale);
  settings.Read("turn", layer.turn).Read("opacity", layer.opacity).Read("steady", layer.movesAtConstantSpeed);
  settings.Read("layers", layer.layers);
  settings.CheckAllRead();
}

void from_json(const Json& json, FilmShot& shot) {
  // A shot and its scene share one JSON object. The shot's own settings have to be taken out
  // first, because the layer that reads the rest would reject them as unknown.
  Settings(json).Read("seconds", shot.seconds).Read("fade", shot.fade).Unread().get_to(shot.scene);
}

void from_json(const Json& json, Storyboard& storyboard) {
  Settings settings(json);
  settings.Read("size", storyboard.size).Read("framesPerSecond", storyboard.framesPerSecond);
  settings.Read("quality", storyboard.quality).Read("shots", storyboard.shots).Read("as", storyboard.as);
  settings.CheckAllRead();
}

// Fades add nothing, because they take place at the beginning of their own shot. Shots of 4 and 3
// seconds always last 7.
double Storyboard::DurationInSeconds() const {
  double seconds = 0;
  for (const FilmShot& shot : shots) seconds += shot.seconds;
  return seconds;
}

}  // namespace ContentBuilder
