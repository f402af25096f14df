/*
 * Scrolls content by the point between the fingers that were put down on it. TrackNewFingers
 * remembers the IDs of such fingers, and FingerPositions returns those that are still down. The
 * drag handlers pass the middle to ScrollView as if it were a single pointer, and draggingFingers_
 * tells them when the number of fingers has changed.
 */
#include "hidden-object/level/scene/MultiTouchScrollRect.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace HiddenObject {

using namespace Engine;

std::vector<Vec2> MultiTouchScrollRect::FingerPositions() {
  // A drag may arrive before OnFrame has seen the new finger.
  TrackNewFingers();
  std::vector<Vec2> positions;
  for (const Pointer& pointer : Self().GetWorld().Get<Input>().Pointers()) {
    const bool isOnContent = pointer.isDown && std::ranges::count(fingerIds_, pointer.id) > 0;
    if (isOnContent && positions.size() < maximumTouchCount) positions.push_back(pointer.position);
  }
  return positions;
}

void MultiTouchScrollRect::OnFrame() {
  TrackNewFingers();
}

void MultiTouchScrollRect::TrackNewFingers() {
  const World& world = Self().GetWorld();
  for (const Pointer& pointer : world.Get<Input>().Pointers()) {
    if (!pointer.wentDown) continue;
    // Removing the ID first keeps it unique when this runs twice in a frame, and forgets a finger
    // that now presses elsewhere.
    std::erase(fingerIds_, pointer.id);
    const RectNode* touched = world.Get<Canvases>().TopmostAt(pointer.pressedAt);
    if (touched && touched->GetInParents<MultiTouchScrollRect>() == this) fingerIds_.push_back(pointer.id);
  }
}

void MultiTouchScrollRect::OnDragBegin(const Pointer& pointer) {
  // If a drag begins with two fingers, OnDrag starts it instead, because draggingFingers_ differs
  // from 2.
  if (FingerPositions().size() != 1) return;
  draggingFingers_ = 1;
  ScrollView::OnDragBegin({.position = pointer.position});
}

void MultiTouchScrollRect::OnDrag(const Pointer&) {
  const auto fingers = FingerPositions();
  if (fingers.empty()) return;
  // With one finger, front and back are the same, so the middle is the finger itself.
  const Pointer middle{.position = (fingers.front() + fingers.back()) / 2.f};
  // When a finger is added or lifted, the point between the fingers jumps. A new drag begins there, so that
  // the content doesn't jump, too.
  const bool hasMiddleJumped = draggingFingers_ != fingers.size();
  draggingFingers_ = fingers.size();
  // While panning is disabled, the drag begins anew at each event, so the content stays in place
  // and doesn't jump when panning is allowed again.
  if (hasMiddleJumped || IsPanDisabled(fingers.size())) return ScrollView::OnDragBegin(middle);
  ScrollView::OnDrag(middle);
}

bool MultiTouchScrollRect::IsPanDisabled(size_t fingerCount) const {
  const bool isPanWithTwoFingersDisabled = !zoomMovement;
  return tutorialState.zoomState == ZoomState::PAN_DISABLED ||
         (fingerCount > 1 && isPanWithTwoFingersDisabled);
}

void MultiTouchScrollRect::OnDragEnd(const Pointer& pointer) {
  const bool usedTwoFingers = draggingFingers_ > 1;
  if (usedTwoFingers) StopMoving();  // otherwise the content would continue to glide
  draggingFingers_ = 0;
  ScrollView::OnDragEnd({});
  afterDrag_.Kill();
  afterDrag_ = AfterRealTime(0.5, [] {});
  onLetGo.Raise(pointer);
}

}  // namespace HiddenObject
