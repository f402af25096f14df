/*
 * Gives the rectangle the size wanted by the first widget on its node that reports one, and leaves
 * an axis alone if its flag is false.
 */
#include "engine/canvas/FitToContent.h"

namespace Engine {

void FitToContent::OnCreate() {
  Self().fitsContent_ = true;
  SubscribeToLayoutChanges();
}

void FitToContent::OnLayout() {
  const Vec2 size = Self().Size();
  for (Component* component : Self().Components()) {
    auto* widget = dynamic_cast<Widget*>(component);
    // With a fixed width, the content is measured at the current width, so that the height matches
    // it.
    const auto wanted = widget ? widget->WantedSize(width ? maxWidth : size.x) : std::nullopt;
    if (wanted) return Self().SetSize({width ? wanted->x : size.x, height ? wanted->y : size.y});
  }
}

}  // namespace Engine
