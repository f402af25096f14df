#pragma once

#include <vector>

#include "pictures/Picture.h"

namespace ContentBuilder {

struct PositionOnPage {
  int page = 0;
  Point at;
};

// Places rectangles on square pages without overlaps, and tries to use few pages. The result has the order of
// `sizes`. The same sizes always give the same result.
std::vector<PositionOnPage> Pack(const std::vector<Size>& sizes, int pageSize);

// Like Pack, but also tries smaller pages. Uses the page size that needs the fewest pages, and of several
// such sizes the one with the smallest total area. Cut each page to its content afterwards, because empty
// parts would use as much of the game's memory as pictures do.
std::vector<PositionOnPage> PackTightly(const std::vector<Size>& sizes, int largestPageSize);

}  // namespace ContentBuilder
