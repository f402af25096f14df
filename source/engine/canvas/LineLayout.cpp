#include "engine/canvas/LineLayout.h"

namespace Engine {

Vec2 LineLayout::ContentSize(const Children& shown) const {
  const int along = vertical ? 1 : 0, across = 1 - along;
  Vec2 total{0, 0};
  for (const RectNode* child : shown) {
    total[along] += child->Size()[along] + spacing;
    total[across] = std::max(total[across], child->Size()[across]);
  }
  if (!shown.empty()) total[along] -= spacing;
  return total;
}

void LineLayout::Resize(RectNode& child, float count) const {
  const int along = vertical ? 1 : 0, across = 1 - along;
  child.SetAnchor({0, 0});
  Vec2 size = child.Size();
  if (fillsWidth) size[across] = Room().Size()[across];
  if (sharesLength) size[along] = (Room().Size()[along] - spacing * (count - 1)) / count;
  child.SetSize(size);
}

void LineLayout::Arrange(const Children& shown) {
  for (RectNode* child : shown) Resize(*child, static_cast<float>(shown.size()));
  const Rect line = Aligned(ContentSize(shown));
  float x = line.x, top = line.Top();
  for (RectNode* child : shown) {
    const Vec2 size = child->Size();
    const Rect own = Aligned(size);
    child->SetRect(vertical ? Rect{own.x, top - size.y, size.x, size.y} : Rect{x, own.y, size.x, size.y});
    x += size.x + spacing;
    top -= size.y + spacing;
  }
}

}  // namespace Engine
