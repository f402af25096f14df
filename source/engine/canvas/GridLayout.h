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
  // Lets the cells grow until they fill the room.
  bool fillsRoom = false;
  FIELDS_OF(Layout, cellSize, spacing, columns, rows, fillsRoom)

 protected:
  Vec2 ContentSize(const Children& shown) const override;
  void Arrange(const Children& shown) override;

 private:
  int ColumnsFor(int count) const;
  // How many cells side by side and one below the other.
  Vec2 CellsFor(int count) const;
};

}  // namespace Engine
