#pragma once

#include <array>
#include <string>
#include <vector>

namespace HiddenObject {

// Chooses the items that the first tutorial uses, and sorts a level's items so that these enter the tray
// first.
struct TutorialItems {
  static constexpr size_t kCount = 6, kZoomItem = 2, kTapItem = 5;

  // Some groups of pictures (art sets) have six fixed items for the tutorial. For all others, the first six
  // names in `listed` are chosen.
  static TutorialItems Choose(const std::string& artSet, const std::vector<std::string>& listed);

  // Returns the indices of `listed` in a new order: first the six chosen items, beginning with the last of
  // them, and then the others.
  std::vector<size_t> Order(const std::vector<std::string>& listed) const;

  std::array<std::string, kCount> names{"", "", "Bee", "", "", "Hot Air Balloon"};
};

}  // namespace HiddenObject
