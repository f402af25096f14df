/*
 * Sums up the visibility of items as a text table with one line per picture index.
 * MakeDifficultyTable pools the items of all rooms for an index and passes them to
 * DescribePictures, which formats the least value and the median of each measure. Without any
 * rooms, only the heading remains.
 */
#include "scenes/DifficultyTable.h"

#include <fmt/format.h>

#include <algorithm>

#include "scenes/Difficulty.h"

namespace ContentBuilder {

namespace {

// Items that show less than this fraction count as partly covered, which leaves a tolerance of a
// tenth.
constexpr float visibleFractionOfUncoveredItem = 0.9f;

template <class T>
struct LeastAndMedian {
  T least, median;
};

// Sorts a copy by the given member, so the same list can be passed again for another measure. It
// must have at least one element. Of four values, the third is the median.
template <class T>
LeastAndMedian<T> FindLeastAndMedian(std::vector<LayerVisibility> visibilities,
                                     T LayerVisibility::* measure) {
  std::ranges::sort(visibilities, {}, measure);
  return {visibilities.front().*measure, visibilities[visibilities.size() / 2].*measure};
}

std::string DescribePictures(size_t pictureIndex, size_t roomCount,
                             const std::vector<LayerVisibility>& visibilities) {
  // Each earlier picture index fills one level per room: with 30 rooms, index 2 follows 60 levels
  // and covers 61 to 90.
  const size_t levelsWithEarlierPictures = pictureIndex * roomCount;
  const size_t firstLevel = levelsWithEarlierPictures + 1, lastLevel = levelsWithEarlierPictures + roomCount;
  const auto length = FindLeastAndMedian(visibilities, &LayerVisibility::length);
  const auto visibleFraction = FindLeastAndMedian(visibilities, &LayerVisibility::seen);
  const auto contrast = FindLeastAndMedian(visibilities, &LayerVisibility::contrast);
  const size_t partlyCovered = std::ranges::count_if(visibilities, [](const LayerVisibility& visibility) {
    return visibility.seen < visibleFractionOfUncoveredItem;
  });
  // Multiplies before the integer division, which rounds down: 2 of 3 items give 66.
  const size_t percentPartlyCovered = partlyCovered * 100 / visibilities.size();
  return fmt::format("{:5}  {:3}-{:<2}  {:6} {:7}  {:13}%  {:3.0f}% {:6.0f}%  {:8.3f} {:7.3f}\n",
                     pictureIndex, firstLevel, lastLevel, length.median, length.least, percentPartlyCovered,
                     visibleFraction.median * 100, visibleFraction.least * 100, contrast.median,
                     contrast.least);
}

}  // namespace

std::string MakeDifficultyTable(const std::vector<ItemVisibilityInRoom>& visibilitiesOfRooms) {
  std::string table = "scene  levels  length (least)  partly covered  seen (least)  contrast (least)\n";
  for (size_t pictureIndex = 0; pictureIndex < difficulties.size(); ++pictureIndex) {
    std::vector<LayerVisibility> visibilities;
    // Every room needs an entry for each index in `difficulties`, even if it is empty, because
    // at() throws otherwise.
    for (const ItemVisibilityInRoom& visibilitiesOfRoom : visibilitiesOfRooms)
      std::ranges::copy(visibilitiesOfRoom.at(pictureIndex), std::back_inserter(visibilities));
    // DescribePictures divides by the number of items and reads the first one, so an empty list
    // must not reach it.
    if (!visibilities.empty())
      table += DescribePictures(pictureIndex, visibilitiesOfRooms.size(), visibilities);
  }
  return table;
}

}  // namespace ContentBuilder
