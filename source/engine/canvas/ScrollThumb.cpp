/*
 * Places the thumb by its anchors in the track each time the view raises onScroll.
 */
#include "engine/canvas/ScrollThumb.h"

namespace Engine {

void ScrollThumb::OnCreate() {
  if (view) view->onScroll.Subscribe(*this, &ScrollThumb::UpdateThumb);
}

void ScrollThumb::UpdateThumb() {
  const int axis = horizontal ? 0 : 1;
  const float contentLength = view->ContentRect().Size()[axis], visibleLength = view->ViewRect().Size()[axis];
  // Empty content counts as completely visible, which also avoids a division by zero.
  const float fraction = contentLength > 0 ? std::min(1.f, visibleLength / contentLength) : 1;
  Vec2 low = Self().AnchorMin(), high = Self().AnchorMax();
  // The thumb's own length is left out of its range: if a quarter is visible, the low anchor moves
  // between 0 and 0.75.
  low[axis] = std::clamp(view->Progress()[axis], 0.f, 1.f) * (1 - fraction);
  high[axis] = low[axis] + fraction;
  Self().SetAnchors(low, high);
  // Hiding the track also hides the thumb below it. The limit just under 1 absorbs rounding
  // errors.
  Self().ParentRect()->SetOpacity(fraction < 0.999f ? 1 : 0);
}

}  // namespace Engine
