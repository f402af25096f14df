#include "engine/canvas/ScrollThumb.h"

namespace Engine {

void ScrollThumb::OnCreate() {
  if (view) view->onScroll.Subscribe(*this, &ScrollThumb::Follow);
}

void ScrollThumb::Follow() {
  const int axis = horizontal ? 0 : 1;
  const float all = view->ContentRect().Size()[axis], seen = view->ViewRect().Size()[axis];
  const float share = all > 0 ? std::min(1.f, seen / all) : 1;
  Vec2 low = Self().AnchorMin(), high = Self().AnchorMax();
  low[axis] = std::clamp(view->Progress()[axis], 0.f, 1.f) * (1 - share);
  high[axis] = low[axis] + share;
  Self().SetAnchors(low, high);
  Self().ParentRect()->SetOpacity(share < 0.999f ? 1 : 0);
}

}  // namespace Engine
