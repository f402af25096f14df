/*
 * Packs the same rectangles with several page sides and keeps the best result. Each result is
 * scored by its number of pages first and by the area of their used parts second, so a smaller
 * area never outweighs an extra page. On a tie, the result found earlier stays.
 */
#include <algorithm>

#include "pictures/Packing.h"

namespace ContentBuilder {

namespace {

// Returns the number of pages, and their total area after each page has been cut to its content.
std::pair<size_t, int> CountAndAreaOfPages(const std::vector<Size>& sizes,
                                           const std::vector<PositionOnPage>& placements) {
  std::vector<Size> pages;
  for (size_t i = 0; i < sizes.size(); ++i) {
    const auto [pageIndex, at] = placements[i];
    // Pages can come up in any order, because `placements` follows `sizes` and not the order of
    // packing. The maximum keeps resize from dropping pages.
    pages.resize(std::max(pages.size(), static_cast<size_t>(pageIndex) + 1));
    Size& page = pages[pageIndex];
    page.width = std::max(page.width, at.x + sizes[i].width);
    page.height = std::max(page.height, at.y + sizes[i].height);
  }
  int area = 0;
  for (const Size page : pages) area += page.width * page.height;
  return {pages.size(), area};
}

}  // namespace

std::vector<PositionOnPage> PackTightly(const std::vector<Size>& sizes, int largestPageSize) {
  constexpr int pageSizeStep = 16;
  int longestSide = 0;
  for (const Size size : sizes) longestSide = std::max({longestSide, size.width, size.height});
  std::vector<PositionOnPage> best = Pack(sizes, largestPageSize);
  // Pack throws if a rectangle is larger than the page, so the longest side is the smallest
  // candidate. With a longest side of 100 and a limit of 140, the sides tried are 140, 100, 116
  // and 132.
  for (int pageSize = longestSide; pageSize < largestPageSize; pageSize += pageSizeStep) {
    std::vector<PositionOnPage> placements = Pack(sizes, pageSize);
    const bool needsFewerOrSmallerPages =
        CountAndAreaOfPages(sizes, placements) < CountAndAreaOfPages(sizes, best);
    if (needsFewerOrSmallerPages) best = std::move(placements);
  }
  return best;
}

}  // namespace ContentBuilder
