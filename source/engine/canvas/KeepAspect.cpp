#include "engine/canvas/KeepAspect.h"

namespace Engine {

void KeepAspect::OnCreate() {
  Self().Fill();  // stretches with the parent, so that OnPlaced is called when the parent's size changes
  ArrangeChildren();
}

void KeepAspect::SetAspect(float newAspect) {
  aspect = newAspect;
  MarkContentChanged();
}

void KeepAspect::OnPlaced() {
  const RectNode* parent = Self().ParentRect();
  if (!parent || aspect <= 0) return;
  const Vec2 room = parent->Size();
  const bool byWidth = (room.x < room.y * aspect) != covers;
  Self().SetSize(byWidth ? Vec2(room.x, room.x / aspect) : Vec2(room.y * aspect, room.y));
}

}  // namespace Engine
