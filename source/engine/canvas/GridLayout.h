#pragma once

#include "engine/canvas/Layout.h"

namespace Engine {

// Gives the children cells of one size, row by row from the top left.
class GridLayout : public Layout {
 public:
  Vec2 cellSize{100, 100};
  Vec2 spacing{0, 0};
  // The number of columns, or else that of rows; with neither there are as many columns as fit.
  int columns = 0, rows = 0;
  FIELDS_OF(Layout, cellSize, spacing, columns, rows)

 protected:
  Vec2 ContentSize(const Children& shown) const override;
  void Arrange(const Children& shown) override;

 private:
  int ColumnsFor(int count) const;
};

}  // namespace Engine
