/*
 * Converts between engine ids and the kind, group and slot that they name. Both directions use the
 * same prefixes and suffix, so these must change together.
 */
#include "museum/world/rooms/SurfaceId.h"

#include "utils/Parsing.h"

namespace Vantorel::Museum {

namespace {

constexpr std::string_view kWall = "wall-group-", kFloor = "floor-group-", kSecondSlot = "-alt";

}  // namespace

std::optional<SurfaceId> SurfaceId::Parse(std::string_view engineId) {
  const bool isWall = engineId.starts_with(kWall);
  if (!isWall && !engineId.starts_with(kFloor)) return std::nullopt;
  engineId.remove_prefix((isWall ? kWall : kFloor).size());
  // Only floors have a second slot. "floor-group-2-alt" is reduced to "2" with slot 1, whereas a
  // wall id keeps the suffix when its number is parsed.
  const bool isSecond = !isWall && engineId.ends_with(kSecondSlot);
  if (isSecond) engineId.remove_suffix(kSecondSlot.size());
  const auto group = Zelbrook::Utils::Parsing::TryParse<int>(engineId);
  if (!group) return std::nullopt;
  return SurfaceId{isWall ? Kind::Wall : Kind::Floor, *group, isSecond};
}

std::string SurfaceId::EngineId() const {
  return fmt::format("{}{}{}", kind == Kind::Wall ? kWall : kFloor, group, slot ? kSecondSlot : "");
}

}  // namespace Vantorel::Museum
