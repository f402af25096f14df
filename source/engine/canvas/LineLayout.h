#pragma once

#include "engine/canvas/Layout.h"

namespace Engine {

// Puts the children side by side, or one below the other. They keep their own sizes unless told otherwise.
class LineLayout : public Layout {
 public:
  bool vertical = false;
  float spacing = 0;
  // Shares the whole length in equal parts.
  bool sharesLength = false;
  // Makes all as wide as the line: its height when it runs sideways, its width when it runs down.
  bool fillsWidth = false;
  FIELDS_OF(Layout, vertical, spacing, sharesLength, fillsWidth)

 protected:
  Vec2 ContentSize(const Children& shown) const override;
  void Arrange(const Children& shown) override;

 private:
  void Resize(RectNode& child, float count) const;
};

}  // namespace Engine
