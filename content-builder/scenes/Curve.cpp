/*
 * Builds a text table of how hard the search is, with a row for each index in `difficulties` that
 * has any sights. For each row it pools the sights of all places, then takes the least value and
 * the median of length, visible share and contrast.
 */
#include "scenes/Curve.h"

#include <fmt/format.h>

#include <algorithm>

#include "scenes/Difficulty.h"

namespace ContentBuilder {

namespace {

constexpr float coveredBelow = 0.9f;

// Returns the smallest value and the median.
template <class T>
std::pair<T, T> SpreadOf(std::vector<Sight> sights, T Sight::* measure) {
  // Sorts its own copy, so the caller's order stays. The list must not be empty. For an even
  // count, the upper of the two middle values is the median.
  std::ranges::sort(sights, {}, measure);
  return {sights.front().*measure, sights[sights.size() / 2].*measure};
}

}  // namespace

std::string DescribeCurve(const std::vector<Measures>& places) {
  std::string table = "scene  levels  length (least)  partly covered  seen (least)  contrast (least)\n";
  for (size_t index = 0; index < difficulties.size(); ++index) {
    std::vector<Sight> sights;
    for (const Measures& place : places) std::ranges::copy(place.at(index), std::back_inserter(sights));
    if (sights.empty()) continue;
    const auto [shortest, length] = SpreadOf(sights, &Sight::length);
    const auto [leastSeen, seen] = SpreadOf(sights, &Sight::seen);
    const auto [leastContrast, contrast] = SpreadOf(sights, &Sight::contrast);
    const size_t covered =
        std::ranges::count_if(sights, [](const Sight& sight) { return sight.seen < coveredBelow; });
    // With 30 places, index 1 stands for levels 31-60.
    table += fmt::format("{:5}  {:3}-{:<2}  {:6} {:7}  {:13}%  {:3.0f}% {:6.0f}%  {:8.3f} {:7.3f}\n", index,
                         index * places.size() + 1, (index + 1) * places.size(), length, shortest,
                         covered * 100 / sights.size(), seen * 100, leastSeen * 100, contrast, leastContrast);
  }
  return table;
}

}  // namespace ContentBuilder
