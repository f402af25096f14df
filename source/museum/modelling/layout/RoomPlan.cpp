#include "museum/modelling/layout/RoomPlan.h"

#include "utils/Parsing.h"

namespace Vantorel::Modelling {
namespace {

using Cell = glm::ivec2;  // row and column in the plan, which become x and z in the world
using Grid = std::vector<std::vector<uint8_t>>;

// Number of empty columns that are added at the right edge of the plan. A wall has two sides, and each side
// is built only if the plan contains the cell that it faces. Without an empty column, the walls at the right
// edge would have no outer sides. At the other edges, a wall has an outer side only if the plan itself
// contains an empty cell there.
constexpr size_t kEmptyColumnsForOuterWalls = 1;

// One of the four edges of a cell in the plan.
struct Side {
  const char* name;
  Cell toNeighbour;  // offset to the cell on the other side of the wall
  Cell toEndOfWall;  // offset to the next cell along the wall, towards its end
  float yaw;
  bool isBackface;
};
constexpr std::array<Side, 4> kSides{{{"NZ", {0, -1}, {1, 0}, 0, true},
                                      {"PZ", {0, 1}, {1, 0}, 0, false},
                                      {"NX", {-1, 0}, {0, -1}, 90, true},
                                      {"PX", {1, 0}, {0, -1}, 90, false}}};

// Returns the parts of the text between the separators, including empty ones.
std::vector<std::string_view> Split(std::string_view text, char separator) {
  std::vector<std::string_view> pieces;
  for (size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + 1))
    pieces.push_back(text.substr(0, end));
  pieces.push_back(text);
  return pieces;
}

std::optional<Grid> ReadGridFromLastLineToFirst(std::string_view csv) {
  const auto lines = Split(csv, '\n');
  const size_t columnsInPlan = Split(lines.front(), ',').size();
  const size_t columns = columnsInPlan + kEmptyColumnsForOuterWalls;
  Grid grid;
  for (const std::string_view line : lines) {
    auto& row = grid.emplace_back(columns);
    const auto fields = Split(line, ',');
    for (size_t column = 0; column < fields.size(); ++column) {
      const bool isBlank = fields[column].find_first_not_of(" \t\r") == line.npos;
      if (isBlank) continue;
      const auto roomId = Zelbrook::Utils::Parsing::TryParse<uint8_t>(fields[column]);
      if (!roomId || column >= columns) return std::nullopt;
      row[column] = *roomId;
    }
  }
  std::ranges::reverse(grid);  // the last line of the text contains the cells at x = 0
  return grid;
}

int RoomIdAt(const Grid& grid, Cell cell) {
  const bool isInside =
      cell.x >= 0 && cell.x < std::ssize(grid) && cell.y >= 0 && cell.y < std::ssize(grid[0]);
  return isInside ? grid[cell.x][cell.y] : 0;
}

// Returns how one end of a wall is cut, seen from above: 1 if the wall's front reaches further than its back,
// -1 if the back reaches further, and nullopt if the wall continues in a straight line.
// The side that faces the room is the shorter one at an inner corner of the room. It is the longer one at an
// outer corner, where the room continues around the end of the wall. If `side.isBackface` is true, this side
// is the back of the wall.
std::optional<int> FindMitre(const Grid& grid, Cell cell, const Side& side, Cell towardsEnd) {
  const int id = RoomIdAt(grid, cell), longer = side.isBackface ? -1 : 1, shorter = -longer;
  const bool isInnerCorner = RoomIdAt(grid, cell + towardsEnd) != id;
  if (isInnerCorner) return shorter;
  const bool roomContinuesAroundEnd = RoomIdAt(grid, cell + towardsEnd + side.toNeighbour) == id;
  return roomContinuesAroundEnd ? std::optional(longer) : std::nullopt;
}

PlannedWall PlanWall(const Grid& grid, Cell cell, const Side& side, int roomId, int neighbourId) {
  const Engine::Vec2 middleOfWall = Engine::Vec2(cell) + Engine::Vec2(side.toNeighbour) / 2.f;
  return {.name = fmt::format("{} Room {:02}-{:02}", side.name, roomId, neighbourId),
          .roomId = roomId,
          .position = {middleOfWall.x, 0, middleOfWall.y},
          .yaw = side.yaw,
          .isBackface = side.isBackface,
          .top = FindMitre(grid, cell, side, side.toEndOfWall),
          .bottom = FindMitre(grid, cell, side, -side.toEndOfWall)};
}

void AddWallsAroundCell(const Grid& grid, Cell cell, std::vector<PlannedWall>& walls) {
  for (const Side& side : kSides) {
    const int roomId = RoomIdAt(grid, cell), neighbourId = RoomIdAt(grid, cell + side.toNeighbour);
    const bool needsWall = roomId != neighbourId;
    if (needsWall) walls.push_back(PlanWall(grid, cell, side, roomId, neighbourId));
  }
}

}  // namespace

std::optional<std::vector<PlannedWall>> PlanWalls(std::string_view csv) {
  const std::optional<Grid> grid = ReadGridFromLastLineToFirst(csv);
  if (!grid) return std::nullopt;
  std::vector<PlannedWall> walls;
  for (int row = 0; row < std::ssize(*grid); ++row) {
    for (int column = 0; column < std::ssize(grid->front()); ++column)
      AddWallsAroundCell(*grid, {row, column}, walls);
  }
  return walls;
}

}  // namespace Vantorel::Modelling
