#include "pictures/Packing.h"

#include <algorithm>
#include <numeric>
#include <optional>
#include <stdexcept>
#include <tuple>

namespace ContentBuilder {

namespace {

// A square page that is filled with rectangles from the top. Each rectangle is placed as high as possible.
class Page {
 public:
  explicit Page(int side) : firstFreeRowByColumn_(side) {}

  std::optional<Point> Place(Size rectangle) {
    const std::optional<Point> position = FindHighestPosition(rectangle);
    if (position) {
      const int rowBelowRectangle = position->y + rectangle.height;
      std::fill_n(firstFreeRowByColumn_.begin() + position->x, rectangle.width, rowBelowRectangle);
    }
    return position;
  }

 private:
  std::optional<Point> FindHighestPosition(Size rectangle) const {
    const int pageSide = static_cast<int>(firstFreeRowByColumn_.size());
    std::optional<Point> highest;
    for (int x = 0; x + rectangle.width <= pageSide; ++x) {
      // Skip column x if its free space begins in the same row as that of column x - 1. A rectangle that
      // starts in column x - 1 can be placed at least as high.
      const bool canSlideLeft = x > 0 && firstFreeRowByColumn_[x - 1] == firstFreeRowByColumn_[x];
      if (canSlideLeft) continue;
      const auto firstFreeRow = firstFreeRowByColumn_.begin() + x;
      const int y = *std::max_element(firstFreeRow, firstFreeRow + rectangle.width);
      const bool fitsOnPage = y + rectangle.height <= pageSide;
      if (fitsOnPage && (!highest || y < highest->y)) highest = {x, y};
    }
    return highest;
  }

  std::vector<int> firstFreeRowByColumn_;  // all rows below it are free, too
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
