#pragma once

#include <array>
#include <string>
#include <vector>

namespace HiddenObject {

// Chooses the items that the first tutorial uses, and sorts a level's items so that the chosen ones come
// first.
struct TutorialItems {
  static constexpr size_t kCount = 6, kItemToZoomInOnIndex = 2, kItemToTapIndex = 5;

  // Some groups of pictures (art sets) have six fixed items for the tutorial. For all others, the level's
  // first six items are chosen.
  static TutorialItems Choose(const std::string& artSet, const std::vector<std::string>& levelItems);

  // Returns the indices of `levelItems` in a new order: first the six chosen items in reverse order, and then
  // the others.
  std::vector<size_t> OrderWithTutorialItemsFirst(const std::vector<std::string>& levelItems) const;

  std::array<std::string, kCount> names{"", "", "Bee", "", "", "Hot Air Balloon"};
};

}  // namespace HiddenObject
