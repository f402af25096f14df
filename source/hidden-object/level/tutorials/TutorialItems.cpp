/*
 * Picks up to six item names for the first tutorial and computes an order of the level's items
 * that starts with them. Choose() leaves unused places empty, and OrderWithTutorialItemsFirst()
 * skips those.
 */
#include "hidden-object/level/tutorials/TutorialItems.h"

#include <map>
#include <numeric>

#include "engine/base/Report.h"

namespace HiddenObject {

TutorialItems TutorialItems::Choose(const std::string& artSet, const std::vector<std::string>& levelItems) {
  const std::map<std::string, std::array<std::string, kCount>> itemsOfArtSets{
      {"museum-tutorial",
       {"Globe", "Magnifying Glass", "Butterfly", "Succulent Plant", "Wall Clock", "Coffee Cup"}},
      {"museum-xmas",
       {"Candy Cane Jar", "Christmas Tree", "Butterfly", "Reindeer Toy", "Santa Hat", "Nutcracker"}},
      {"i-love-my-job", {"Laptop", "Flashlight", "Compass", "Digital Clock", "Whistle", "Calendar"}},
      {"mystique-elves", {"Cat", "Iron", "Bee", "Dachshund Pup", "Kite", "Hot Air Balloon"}}};
  if (const auto found = itemsOfArtSets.find(artSet); found != itemsOfArtSets.end()) return {found->second};
  // Clears the default names. Otherwise a level with two items would still have "Bee" in the third
  // place.
  TutorialItems firstItemsOfLevel{.names = {}};
  std::copy_n(levelItems.begin(), std::min(kCount, levelItems.size()), firstItemsOfLevel.names.begin());
  return firstItemsOfLevel;
}

std::vector<size_t> TutorialItems::OrderWithTutorialItemsFirst(
    const std::vector<std::string>& levelItems) const {
  std::vector<size_t> indices(levelItems.size());
  std::iota(indices.begin(), indices.end(), 0);
  for (const std::string& chosenName : names) {
    if (chosenName.empty()) continue;
    const auto nameOf = [&](size_t index) { return levelItems[index]; };
    const auto found = std::ranges::find(indices, chosenName, nameOf);
    // A fixed name that the level lacks is reported and skipped. The result still contains each
    // index once.
    if (found == indices.end()) {
      Engine::ReportError("{} niot found!!", chosenName);
      continue;
    }
    // Each name moves to the very front, which reverses their order. For items A, B, C, D and the
    // names B, D, the indices go from 0 1 2 3 to 1 0 2 3 and then to 3 1 0 2.
    const size_t chosenIndex = *found;
    indices.erase(found);
    indices.insert(indices.begin(), chosenIndex);
  }
  return indices;
}

}  // namespace HiddenObject
