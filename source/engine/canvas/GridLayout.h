#pragma once

#include "engine/canvas/Layout.h"

namespace Engine {

// Arranges the children in a grid of cells with equal size, row by row from the top left.
class GridLayout : public Layout {
 public:
  Vec2 cellSize{100, 100};
  Vec2 spacing{0, 0};
  // If `columns` isn't 0, the grid has this number of columns. Otherwise, if `rows` isn't 0, it has this
  // number of rows. If both are 0, the grid has as many columns as fit.
  int columns = 0, rows = 0;
  // If true, the cells get the size with which they fill the whole rectangle within its margins.
  bool fillsRoom = false;
  FIELDS_OF(Layout, cellSize, spacing, columns, rows, fillsRoom)

 protected:
  Vec2 ContentSize(const Children& shown) const override;
  void Arrange(const Children& shown) override;

 private:
  int ColumnCountFor(int count) const;
  // Returns the number of columns and rows.
  Vec2 GridSizeFor(int count) const;
};

}  // namespace Engine
