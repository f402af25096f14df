#include "hidden-object/level/tutorials/TutorialItems.h"

#include <map>
#include <numeric>

#include "engine/base/Report.h"

namespace HiddenObject {

TutorialItems TutorialItems::Choose(const std::string& artSet, const std::vector<std::string>& listed) {
  const std::map<std::string, std::array<std::string, kCount>> chosen{
      {"museum-tutorial",
       {"Globe", "Magnifying Glass", "Butterfly", "Succulent Plant", "Wall Clock", "Coffee Cup"}},
      {"museum-xmas",
       {"Candy Cane Jar", "Christmas Tree", "Butterfly", "Reindeer Toy", "Santa Hat", "Nutcracker"}},
      {"i-love-my-job", {"Laptop", "Flashlight", "Compass", "Digital Clock", "Whistle", "Calendar"}},
      {"mystique-elves", {"Cat", "Iron", "Bee", "Dachshund Pup", "Kite", "Hot Air Balloon"}}};
  if (const auto own = chosen.find(artSet); own != chosen.end()) return {own->second};
  TutorialItems first{.names = {}};
  std::copy_n(listed.begin(), std::min(kCount, listed.size()), first.names.begin());
  return first;
}

std::vector<size_t> TutorialItems::Order(const std::vector<std::string>& listed) const {
  std::vector<size_t> order(listed.size());
  std::iota(order.begin(), order.end(), 0);
  for (const std::string& name : names) {
    if (name.empty()) continue;
    const auto found = std::ranges::find(order, name, [&](size_t index) { return listed[index]; });
    if (found == order.end()) {
      Engine::ReportError("{} niot found!!", name);
    } else {
      const size_t index = *found;
      order.erase(found);
      order.insert(order.begin(), index);
    }
  }
  return order;
}

}  // namespace HiddenObject
