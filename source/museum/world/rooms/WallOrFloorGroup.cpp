#include "museum/world/rooms/WallOrFloorGroup.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

namespace {

constexpr std::string_view kWallPrefix = "wall-group-", kFloorPrefix = "floor-group-",
                           kSecondSlotSuffix = "-alt";

}  // namespace

std::optional<WallOrFloorGroup> WallOrFloorGroup::Parse(std::string_view engineId) {
  const bool isWall = engineId.starts_with(kWallPrefix);
  if (!isWall && !engineId.starts_with(kFloorPrefix)) return std::nullopt;
  engineId.remove_prefix((isWall ? kWallPrefix : kFloorPrefix).size());
  const bool isSecondSlot = !isWall && engineId.ends_with(kSecondSlotSuffix);
  if (isSecondSlot) engineId.remove_suffix(kSecondSlotSuffix.size());
  const auto group = Zelbrook::Utils::Parsing::TryParse<int>(engineId);
  if (!group) return std::nullopt;
  return WallOrFloorGroup{isWall ? Kind::Wall : Kind::Floor, *group, isSecondSlot ? 1 : 0};
}

std::string WallOrFloorGroup::EngineId() const {
  return fmt::format("{}{}{}", kind == Kind::Wall ? kWallPrefix : kFloorPrefix, group,
                     slot ? kSecondSlotSuffix : "");
}

}  // namespace Vantorel::Museum
