/*
 * Derives the grid from the number of shown children: first the columns, then the rows that follow
 * from them. Measuring and arranging share these counts, so the reported size agrees with the
 * placement.
 */
#include "engine/canvas/GridLayout.h"

namespace Engine {
namespace {

int DivideRoundedUp(int count, int by) {
  return (count + by - 1) / by;
}

}  // namespace

int GridLayout::ColumnCountFor(int count) const {
  if (columns > 0) return columns;
  // Seven children in 3 rows need 3 columns.
  if (rows > 0) return std::max(1, DivideRoundedUp(count, rows));
  const float cellDistance = cellSize.x + spacing.x;
  // The last cell has no gap after it, so one spacing is added to the width. With width 320, cells
  // of 100 and spacing 10, 330 / 110 gives 3 columns.
  return cellDistance > 0
             ? std::max(1, static_cast<int>((AreaWithinMargins().width + spacing.x) / cellDistance))
             : 1;
}

Vec2 GridLayout::GridSizeFor(int count) const {
  const int columnCount = ColumnCountFor(count);
  // Two children in a grid of five columns count as two columns wide, so no space is kept for
  // empty columns.
  return {static_cast<float>(std::min(columnCount, count)),
          static_cast<float>(DivideRoundedUp(count, columnCount))};
}

Vec2 GridLayout::ContentSize(const Children& shown) const {
  if (shown.empty()) return {0, 0};
  return GridSizeFor(static_cast<int>(shown.size())) * (cellSize + spacing) - spacing;
}

void GridLayout::Arrange(const Children& shown) {
  const int count = static_cast<int>(shown.size()), columnCount = ColumnCountFor(count);
  const Rect content = fillsRoom ? AreaWithinMargins() : AlignWithinMargins(ContentSize(shown));
  // Reverses the formula in ContentSize: the size of the cells follows from the room instead.
  const Vec2 cell = fillsRoom ? (content.Size() + spacing) / GridSizeFor(count) - spacing : cellSize;
  for (int i = 0; i < count; ++i) {
    const Vec2 offset =
        Vec2(static_cast<float>(i % columnCount), static_cast<float>(i / columnCount)) * (cell + spacing);
    shown[i]->SetRect({content.x + offset.x, content.Top() - offset.y - cell.y, cell.x, cell.y});
  }
}

}  // namespace Engine
