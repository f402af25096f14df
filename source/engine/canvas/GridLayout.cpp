#include "engine/canvas/GridLayout.h"

namespace Engine {
namespace {

int DivideUp(int count, int by) {
  return (count + by - 1) / by;
}

}  // namespace

int GridLayout::ColumnsFor(int count) const {
  if (columns > 0) return columns;
  if (rows > 0) return std::max(1, DivideUp(count, rows));
  const float pitch = cellSize.x + spacing.x;
  return pitch > 0 ? std::max(1, static_cast<int>((Room().width + spacing.x) / pitch)) : 1;
}

Vec2 GridLayout::CellsFor(int count) const {
  const int perRow = ColumnsFor(count);
  return {static_cast<float>(std::min(perRow, count)), static_cast<float>(DivideUp(count, perRow))};
}

Vec2 GridLayout::ContentSize(const Children& shown) const {
  if (shown.empty()) return {0, 0};
  return CellsFor(static_cast<int>(shown.size())) * (cellSize + spacing) - spacing;
}

void GridLayout::Arrange(const Children& shown) {
  const int count = static_cast<int>(shown.size()), perRow = ColumnsFor(count);
  const Rect content = fillsRoom ? Room() : Aligned(ContentSize(shown));
  const Vec2 cell = fillsRoom ? (content.Size() + spacing) / CellsFor(count) - spacing : cellSize;
  for (int i = 0; i < count; ++i) {
    const Vec2 offset =
        Vec2(static_cast<float>(i % perRow), static_cast<float>(i / perRow)) * (cell + spacing);
    shown[i]->SetRect({content.x + offset.x, content.Top() - offset.y - cell.y, cell.x, cell.y});
  }
}

}  // namespace Engine
