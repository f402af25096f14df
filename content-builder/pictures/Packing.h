#pragma once

#include <vector>

#include "pictures/Picture.h"

namespace ContentBuilder {

struct Placement {
  int page = 0;
  Point at;
};

// Lays rectangles onto as few square pages as it can without overlaps. The same sizes always give the
// same places, listed in the order of the sizes.
std::vector<Placement> Pack(const std::vector<Size>& sizes, int pageSize);

// The same on pages of that size or less, whichever leave the smallest gaps: those would take as much of the
// game's memory as pictures do. Each page is to be cut to what lies on it.
std::vector<Placement> PackTightly(const std::vector<Size>& sizes, int largestPage);

}  // namespace ContentBuilder
