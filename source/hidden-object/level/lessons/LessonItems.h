#pragma once

#include <array>
#include <string>
#include <vector>

namespace HiddenObject {

// Which things the first lesson is taught on, and the order that brings them into the tray first.
struct LessonItems {
  static constexpr size_t kCount = 6, kZoomItem = 2, kTapItem = 5;

  // Some art sets have their own six; for the others they are the first of the level's list.
  static LessonItems Choose(const std::string& artSet, const std::vector<std::string>& listed);

  // The places in that list in their new order: the six from the last to the first, then the rest.
  std::vector<size_t> Order(const std::vector<std::string>& listed) const;

  std::array<std::string, kCount> names{"", "", "Bee", "", "", "Hot Air Balloon"};
};

}  // namespace HiddenObject
