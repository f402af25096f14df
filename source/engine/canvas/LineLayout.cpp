/*
 * Places children one after another along a main axis, x or y, and aligns each one separately on
 * the other axis. Arrange resizes all children before it measures the line, because its length and
 * alignment depend on the new sizes.
 */
#include "engine/canvas/LineLayout.h"

namespace Engine {

Vec2 LineLayout::ContentSize(const Children& shown) const {
  const int mainAxis = vertical ? 1 : 0, crossAxis = 1 - mainAxis;
  Vec2 total{0, 0};
  for (const RectNode* child : shown) {
    total[mainAxis] += child->Size()[mainAxis] + spacing;
    total[crossAxis] = std::max(total[crossAxis], child->Size()[crossAxis]);
  }
  // There is no gap after the last child: lengths 50 and 70 with spacing 10 give 130.
  if (!shown.empty()) total[mainAxis] -= spacing;
  return total;
}

void LineLayout::ResizeChild(RectNode& child, size_t childrenInLine) const {
  const int mainAxis = vertical ? 1 : 0, crossAxis = 1 - mainAxis;
  child.SetAnchor({0, 0});
  Vec2 size = child.Size();
  if (fillsWidth) size[crossAxis] = AreaWithinMargins().Size()[crossAxis];
  if (sharesLength) {
    const auto count = static_cast<float>(childrenInLine);
    // Three children in a length of 320 with spacing 10 share 320 - 20, so each gets 100.
    size[mainAxis] = (AreaWithinMargins().Size()[mainAxis] - spacing * (count - 1)) / count;
  }
  child.SetSize(size);
}

void LineLayout::Arrange(const Children& shown) {
  for (RectNode* child : shown) ResizeChild(*child, shown.size());
  const Rect line = AlignWithinMargins(ContentSize(shown));
  float left = line.x, top = line.Top();
  for (RectNode* child : shown) {
    const Vec2 size = child->Size();
    // Only the coordinate across the line is used from this. The other one comes from the running
    // position.
    const Rect aligned = AlignWithinMargins(size);
    if (vertical) {
      child->SetRect({aligned.x, top - size.y, size.x, size.y});
    } else {
      child->SetRect({left, aligned.y, size.x, size.y});
    }
    left += size.x + spacing;
    top -= size.y + spacing;
  }
}

}  // namespace Engine
