#include "scenes/FindableItemSelector.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace ContentBuilder {

void FindableItemSelector::ChooseItemsToFind(LevelPicture& level,
                                             const std::vector<LayerVisibility>& visibilityOfLayers,
                                             float usualLengthPixels) {
  std::vector<size_t> candidates;
  for (size_t i = 0; i < level.layers.size(); ++i) {
    Layer& layer = level.layers[i];
    if (std::exchange(layer.findable, false) && !ReasonWhyTooHardToFind(layer, visibilityOfLayers[i]))
      candidates.push_back(i);
  }

  constexpr float mostShared = findablePerLevel / 2, forbiddenCost = 1e6f;
  std::vector<float> sharedCounts(chosenBefore_.size());
  const auto cost = [&](size_t candidate) {
    const LayerVisibility& visibility = visibilityOfLayers[candidate];
    float sum = 2 * std::abs(std::log(visibility.length / usualLengthPixels));
    // The first picture of a room is for beginners, so it avoids thin items such as sticks. They are hard to
    // recognise in the picture and in the tray, the bar with the items to find.
    const float fullness = visibility.pixels / static_cast<float>(visibility.length * visibility.length);
    if (chosenBefore_.empty()) sum += 6 * std::max(0.f, 0.4f - fullness);
    for (size_t i = 0; i < chosenBefore_.size(); ++i) {
      if (!chosenBefore_[i].contains(level.layers[candidate].name)) continue;
      sum +=
          sharedCounts[i] < mostShared ? 0.12f + std::pow(sharedCounts[i] / mostShared, 3.f) : forbiddenCost;
    }
    return sum;
  };
  std::set<std::string> chosen;
  while (chosen.size() < findablePerLevel && !candidates.empty()) {
    const auto best = std::ranges::min_element(candidates, {}, cost);
    if (cost(*best) >= forbiddenCost) break;
    Layer& layer = level.layers[*best];
    layer.findable = true;
    chosen.insert(layer.name);
    for (size_t i = 0; i < chosenBefore_.size(); ++i)
      sharedCounts[i] += chosenBefore_[i].contains(layer.name);
    candidates.erase(best);
  }
  chosenBefore_.push_back(std::move(chosen));
}

}  // namespace ContentBuilder
