#include "engine/canvas/GridLayout.h"

namespace Engine {
namespace {

int DivideUp(int count, int by) { return (count + by - 1) / by; }

}  // namespace

int GridLayout::ColumnsFor(int count) const {
  if (columns > 0) return columns;
  if (rows > 0) return std::max(1, DivideUp(count, rows));
  const float pitch = cellSize.x + spacing.x;
  return pitch > 0 ? std::max(1, static_cast<int>((Room().width + spacing.x) / pitch)) : 1;
}

Vec2 GridLayout::ContentSize(const Children& shown) const {
  const int count = static_cast<int>(shown.size()), perRow = ColumnsFor(count);
  if (count == 0) return {0, 0};
  const Vec2 cells{static_cast<float>(std::min(perRow, count)), static_cast<float>(DivideUp(count, perRow))};
  return cells * (cellSize + spacing) - spacing;
}

void GridLayout::Arrange(const Children& shown) {
  const Rect content = Aligned(ContentSize(shown));
  const int perRow = ColumnsFor(static_cast<int>(shown.size()));
  for (int i = 0; i < static_cast<int>(shown.size()); ++i) {
    const Vec2 offset = Vec2(static_cast<float>(i % perRow), static_cast<float>(i / perRow)) * (cellSize + spacing);
    shown[i]->SetRect({content.x + offset.x, content.Top() - offset.y - cellSize.y, cellSize.x, cellSize.y});
  }
}

}  // namespace Engine
