#include "engine/canvas/FitToContent.h"

namespace Engine {

void FitToContent::OnCreate() {
  Self().fitsContent_ = true;
  ArrangeChildren();
}

void FitToContent::OnPlaced() {
  for (Component* component : Self().Components()) {
    const auto* widget = dynamic_cast<const Widget*>(component);
    const auto wanted = widget ? widget->WantedSize() : std::nullopt;
    if (!wanted) continue;
    const Vec2 size = Self().Size();
    return Self().SetSize({width ? wanted->x : size.x, height ? wanted->y : size.y});
  }
}

}  // namespace Engine
