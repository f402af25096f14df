#include "hidden-object/level/scene/MultiTouchScrollRect.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

std::vector<Vec2> MultiTouchScrollRect::Fingers() {
  NoteNewFingers();
  std::vector<Vec2> places;
  for (const Pointer& pointer : Self().GetWorld().Get<Input>().Pointers()) {
    const bool isOurs = pointer.isDown && std::ranges::count(fingers_, pointer.id) > 0;
    if (isOurs && places.size() < maximumTouchCount) places.push_back(pointer.position);
  }
  return places;
}

void MultiTouchScrollRect::OnFrame() {
  NoteNewFingers();
}

void MultiTouchScrollRect::NoteNewFingers() {
  const World& world = Self().GetWorld();
  for (const Pointer& pointer : world.Get<Input>().Pointers()) {
    if (!pointer.wentDown) continue;
    std::erase(fingers_, pointer.id);
    const RectNode* touched = world.Get<Canvases>().TopmostAt(pointer.pressedAt);
    if (touched && touched->GetInParents<MultiTouchScrollRect>() == this) fingers_.push_back(pointer.id);
  }
}

void MultiTouchScrollRect::OnDragBegin(const Pointer& pointer) {
  if (Fingers().size() != 1) return;
  leading_ = 1;
  ScrollView::OnDragBegin({.position = pointer.position});
}

void MultiTouchScrollRect::OnDrag(const Pointer&) {
  const auto fingers = Fingers();
  if (fingers.empty()) return;
  const Pointer between{.position = (fingers.front() + fingers.back()) / 2.f};
  const bool isHeld =
      lessonState.zoomState == ZoomState::PAN_DISABLED || (fingers.size() > 1 && !zoomMovement);
  // When a finger is added or lifted, the point between the fingers jumps. A new drag begins there, so that
  // the content doesn't jump, too.
  if (std::exchange(leading_, fingers.size()) != fingers.size() || isHeld)
    return ScrollView::OnDragBegin(between);
  ScrollView::OnDrag(between);
}

void MultiTouchScrollRect::OnDragEnd(const Pointer& pointer) {
  if (leading_ > 1) StopMoving();  // after a gesture with two fingers, the content doesn't continue to glide
  leading_ = 0;
  ScrollView::OnDragEnd({});
  afterDrag_.Kill();
  afterDrag_ = AfterRealTime(0.5, [] {});
  onLetGo.Raise(pointer);
}

}  // namespace HiddenObject
