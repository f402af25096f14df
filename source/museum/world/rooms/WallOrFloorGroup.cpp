/*
 * Translates between the text id of a group and its kind, number and slot, with Parse and EngineId
 * sharing the same prefixes and suffix so that they agree on the format.
 */
#include "museum/world/rooms/WallOrFloorGroup.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

namespace {

constexpr std::string_view kWallPrefix = "wall-group-", kFloorPrefix = "floor-group-",
                           kSecondSlotSuffix = "-alt";

}  // namespace

std::optional<WallOrFloorGroup> WallOrFloorGroup::Parse(std::string_view idOfWallOrFloorGroup) {
  const bool isWall = idOfWallOrFloorGroup.starts_with(kWallPrefix);
  if (!isWall && !idOfWallOrFloorGroup.starts_with(kFloorPrefix)) return std::nullopt;
  idOfWallOrFloorGroup.remove_prefix((isWall ? kWallPrefix : kFloorPrefix).size());
  // Only floors have a second slot. "floor-group-2-alt" is cut to "2" and gives group 2 with slot
  // 1, while after a wall prefix the suffix stays in the text given to TryParse.
  const bool isSecondSlot = !isWall && idOfWallOrFloorGroup.ends_with(kSecondSlotSuffix);
  if (isSecondSlot) idOfWallOrFloorGroup.remove_suffix(kSecondSlotSuffix.size());
  const auto group = Zelbrook::Utils::Parsing::TryParse<int>(idOfWallOrFloorGroup);
  if (!group) return std::nullopt;
  return WallOrFloorGroup{isWall ? Kind::Wall : Kind::Floor, *group, isSecondSlot ? 1 : 0};
}

std::string WallOrFloorGroup::EngineId() const {
  return fmt::format("{}{}{}", kind == Kind::Wall ? kWallPrefix : kFloorPrefix, group,
                     slot ? kSecondSlotSuffix : "");
}

}  // namespace Vantorel::Museum
