#include <algorithm>

#include "pictures/Packing.h"

namespace ContentBuilder {

namespace {

// Returns the number of pages, and their total area after each page has been cut to its content.
std::pair<size_t, int> MeasurePages(const std::vector<Size>& sizes,
                                    const std::vector<PositionOnPage>& placements) {
  std::vector<Size> pages;
  for (size_t i = 0; i < sizes.size(); ++i) {
    const auto [number, at] = placements[i];
    pages.resize(std::max(pages.size(), static_cast<size_t>(number) + 1));
    pages[number].width = std::max(pages[number].width, at.x + sizes[i].width);
    pages[number].height = std::max(pages[number].height, at.y + sizes[i].height);
  }
  int area = 0;
  for (const Size page : pages) area += page.width * page.height;
  return {pages.size(), area};
}

}  // namespace

std::vector<PositionOnPage> PackTightly(const std::vector<Size>& sizes, int largestPageSize) {
  constexpr int step = 16;
  int longestSide = 0;
  for (const Size size : sizes) longestSide = std::max({longestSide, size.width, size.height});
  std::vector<PositionOnPage> best = Pack(sizes, largestPageSize);
  for (int pageSize = longestSide; pageSize < largestPageSize; pageSize += step) {
    std::vector<PositionOnPage> placements = Pack(sizes, pageSize);
    if (MeasurePages(sizes, placements) < MeasurePages(sizes, best)) best = std::move(placements);
  }
  return best;
}

}  // namespace ContentBuilder
