#include "museum/world/rooms/WallOrFloorGroup.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

namespace {

constexpr std::string_view kWallPrefix = "wall-group-", kFloorPrefix = "floor-group-",
                           kSecondSlotSuffix = "-alt";

}  // namespace

std::optional<WallOrFloorGroup> WallOrFloorGroup::Parse(std::string_view groupId) {
  const bool isWall = groupId.starts_with(kWallPrefix);
  if (!isWall && !groupId.starts_with(kFloorPrefix)) return std::nullopt;
  groupId.remove_prefix((isWall ? kWallPrefix : kFloorPrefix).size());
  const bool isSecondSlot = !isWall && groupId.ends_with(kSecondSlotSuffix);
  if (isSecondSlot) groupId.remove_suffix(kSecondSlotSuffix.size());
  const auto group = Zelbrook::Utils::Parsing::TryParse<int>(groupId);
  if (!group) return std::nullopt;
  return WallOrFloorGroup{isWall ? Kind::Wall : Kind::Floor, *group, isSecondSlot ? 1 : 0};
}

std::string WallOrFloorGroup::EngineId() const {
  return fmt::format("{}{}{}", kind == Kind::Wall ? kWallPrefix : kFloorPrefix, group,
                     slot ? kSecondSlotSuffix : "");
}

}  // namespace Vantorel::Museum
