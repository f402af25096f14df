#include "engine/canvas/KeepAspect.h"

namespace Engine {

void KeepAspect::OnCreate() {
  // Stretches with the parent, so that OnLayout is called when the parent's size changes.
  Self().FillParent();
  SubscribeToLayoutChanges();
}

void KeepAspect::SetAspect(float newAspect) {
  aspect = newAspect;
  MarkContentChanged();
}

void KeepAspect::OnLayout() {
  const RectNode* parent = Self().ParentRect();
  if (!parent || aspect <= 0) return;
  const Vec2 available = parent->Size();
  const bool isLimitedByWidth = (available.x < available.y * aspect) != covers;
  Self().SetSize(isLimitedByWidth ? Vec2(available.x, available.x / aspect)
                                  : Vec2(available.y * aspect, available.y));
}

}  // namespace Engine
