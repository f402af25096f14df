#include "pictures/Packing.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <stdexcept>
#include <tuple>

namespace ContentBuilder {

namespace {

// A page that is filled with rectangles from the top. It stores for each column of pixels how far down the
// column is occupied, and places each rectangle as high as possible.
class Page {
 public:
  explicit Page(int size) : occupiedHeights_(size) {}

  std::optional<Point> Place(Size size) {
    const int pageSize = static_cast<int>(occupiedHeights_.size());
    std::optional<Point> best;
    for (int x = 0; x + size.width <= pageSize; ++x) {
      // If the column to the left is equally full, the rectangle fits there at least as high.
      if (x > 0 && occupiedHeights_[x] == occupiedHeights_[x - 1]) continue;
      const int y =
          *std::max_element(occupiedHeights_.begin() + x, occupiedHeights_.begin() + x + size.width);
      if (y + size.height <= pageSize && (!best || y < best->y)) best = {x, y};
    }
    if (best) std::fill_n(occupiedHeights_.begin() + best->x, size.width, best->y + size.height);
    return best;
  }

 private:
  std::vector<int> occupiedHeights_;
};

PositionOnPage PlaceOnFirstPageWithSpace(std::vector<Page>& pages, Size size, int pageSize) {
  for (size_t i = 0; i < pages.size(); ++i) {
    if (const auto at = pages[i].Place(size)) return {static_cast<int>(i), *at};
  }
  const auto at = pages.emplace_back(pageSize).Place(size);
  if (!at) throw std::runtime_error("a picture is larger than a page");
  return {static_cast<int>(pages.size()) - 1, *at};
}

}  // namespace

std::vector<PositionOnPage> Pack(const std::vector<Size>& sizes, int pageSize) {
  std::vector<size_t> tallestFirst(sizes.size());
  std::iota(tallestFirst.begin(), tallestFirst.end(), 0);
  std::stable_sort(tallestFirst.begin(), tallestFirst.end(), [&](size_t one, size_t other) {
    return std::tie(sizes[one].height, sizes[one].width) > std::tie(sizes[other].height, sizes[other].width);
  });

  std::vector<Page> pages;
  std::vector<PositionOnPage> placements(sizes.size());
  for (const size_t i : tallestFirst) placements[i] = PlaceOnFirstPageWithSpace(pages, sizes[i], pageSize);
  return placements;
}

}  // namespace ContentBuilder
