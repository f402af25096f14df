#pragma once

#include <optional>
#include <string>

namespace Vantorel::Museum {

// Walls or floors that change their wallpaper or flooring together. Each group has a text id, its EngineId,
// such as "wall-group-0", "floor-group-2" or "floor-group-2-alt".
struct WallOrFloorGroup {
  enum class Kind { Wall, Floor };

  Kind kind = Kind::Wall;
  int group = 0;
  int slot = 0;  // 1 for the second texture of a floor, otherwise 0

  // Returns nullopt if the text isn't an id such as "wall-group-0" or "floor-group-2-alt".
  static std::optional<WallOrFloorGroup> Parse(std::string_view idOfWallOrFloorGroup);
  std::string EngineId() const;
  const char* KindName() const { return kind == Kind::Wall ? "wall" : "floor"; }
};

}  // namespace Vantorel::Museum
