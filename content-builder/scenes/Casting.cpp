#include "scenes/Casting.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace ContentBuilder {

void Casting::Choose(Scene& scene, const std::vector<Sight>& sights, float usualLength) {
  std::vector<size_t> candidates;
  for (size_t i = 0; i < scene.layers.size(); ++i) {
    Layer& layer = scene.layers[i];
    if (std::exchange(layer.findable, false) && !FaultOf(layer, sights[i])) candidates.push_back(i);
  }

  constexpr float mostShared = findablePerScene / 2, forbidden = 1e6f;
  std::vector<float> shared(earlier_.size());
  const auto cost = [&](size_t candidate) {
    const Sight& sight = sights[candidate];
    float sum = 2 * std::abs(std::log(sight.length / usualLength));
    // The first picture of a room is for beginners, so it avoids thin things such as sticks. They are hard to
    // recognise in the picture and in the tray, the bar with the things to find.
    const float fullness = sight.pixels / static_cast<float>(sight.length * sight.length);
    if (earlier_.empty()) sum += 6 * std::max(0.f, 0.4f - fullness);
    for (size_t i = 0; i < earlier_.size(); ++i) {
      if (!earlier_[i].contains(scene.layers[candidate].name)) continue;
      sum += shared[i] < mostShared ? 0.12f + std::pow(shared[i] / mostShared, 3.f) : forbidden;
    }
    return sum;
  };
  std::set<std::string> chosen;
  while (chosen.size() < findablePerScene && !candidates.empty()) {
    const auto best = std::ranges::min_element(candidates, {}, cost);
    if (cost(*best) >= forbidden) break;
    Layer& layer = scene.layers[*best];
    layer.findable = true;
    chosen.insert(layer.name);
    for (size_t i = 0; i < earlier_.size(); ++i) shared[i] += earlier_[i].contains(layer.name);
    candidates.erase(best);
  }
  earlier_.push_back(std::move(chosen));
}

}  // namespace ContentBuilder
