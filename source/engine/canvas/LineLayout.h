#pragma once

#include "engine/canvas/Layout.h"

namespace Engine {

// Arranges the children in a row or, if `vertical` is true, in a column. They keep their own sizes by
// default.
class LineLayout : public Layout {
 public:
  bool vertical = false;
  float spacing = 0;
  // If true, the children get equal lengths and together fill the whole row or column.
  bool sharesLength = false;
  // If true, all children are as high as the row, or as wide as the column.
  bool fillsWidth = false;
  FIELDS_OF(Layout, vertical, spacing, sharesLength, fillsWidth)

 protected:
  Vec2 ContentSize(const Children& shown) const override;
  void Arrange(const Children& shown) override;

 private:
  void ResizeChild(RectNode& child, size_t childrenInLine) const;
};

}  // namespace Engine
