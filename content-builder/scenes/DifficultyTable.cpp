#include "scenes/DifficultyTable.h"

#include <fmt/format.h>

#include <algorithm>

#include "scenes/Difficulty.h"

namespace ContentBuilder {

namespace {

constexpr float coveredBelow = 0.9f;

// Returns the smallest value and the median.
template <class T>
std::pair<T, T> SpreadOf(std::vector<Visibility> visibilities, T Visibility::* measure) {
  std::ranges::sort(visibilities, {}, measure);
  return {visibilities.front().*measure, visibilities[visibilities.size() / 2].*measure};
}

}  // namespace

std::string DescribeDifficulty(const std::vector<Measurements>& places) {
  std::string table = "scene  levels  length (least)  partly covered  seen (least)  contrast (least)\n";
  for (size_t index = 0; index < difficulties.size(); ++index) {
    std::vector<Visibility> visibilities;
    for (const Measurements& place : places)
      std::ranges::copy(place.at(index), std::back_inserter(visibilities));
    if (visibilities.empty()) continue;
    const auto [shortest, length] = SpreadOf(visibilities, &Visibility::length);
    const auto [leastSeen, seen] = SpreadOf(visibilities, &Visibility::seen);
    const auto [leastContrast, contrast] = SpreadOf(visibilities, &Visibility::contrast);
    const size_t covered = std::ranges::count_if(
        visibilities, [](const Visibility& visibility) { return visibility.seen < coveredBelow; });
    table += fmt::format("{:5}  {:3}-{:<2}  {:6} {:7}  {:13}%  {:3.0f}% {:6.0f}%  {:8.3f} {:7.3f}\n", index,
                         index * places.size() + 1, (index + 1) * places.size(), length, shortest,
                         covered * 100 / visibilities.size(), seen * 100, leastSeen * 100, contrast,
                         leastContrast);
  }
  return table;
}

}  // namespace ContentBuilder
