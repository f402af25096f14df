#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"
#include "engine/motion/Motion.h"

namespace Engine {

// Shows a part of larger content, which the player can scroll by dragging, flicking or with the mouse wheel.
// Buttons in the content can still be tapped.
//
// The content is a child of the viewport, which hides everything outside its rectangle. Without a viewport,
// the view's own rectangle is used. Content that is smaller than the view is aligned according to its pivot.
class ScrollView : public Widget, public DragListener, public WheelListener {
 public:
  enum class Movement {
    Unrestricted,
    Elastic,  // the content can be pulled beyond its edges, and then moves back
    Clamped,
  };

  Ref<RectNode> content, viewport;
  bool horizontal = false, vertical = true;
  Movement movement = Movement::Elastic;
  bool inertia = true;
  float wheelStep = 80;
  Event<> onScroll;  // raised when another part of the content has become visible
  FIELDS(content, viewport, horizontal, vertical, movement, inertia, wheelStep, onScroll)

  // The scroll position, from (0, 0) at the bottom left of the content to (1, 1) at the top right.
  Vec2 Progress() const;
  void SetProgress(Vec2 progress);
  MotionTo<Vec2> ScrollTo(Vec2 progressFrom0To1, double seconds);
  // Scrolls only as far as necessary to make the whole node visible.
  void Show(const RectNode& part, double seconds = 0.3);
  void StopMoving();
  // If there is a gap between the content and an edge of the view, for example after the content has become
  // smaller, this moves the content back at once, even while the player is dragging it.
  void CloseGapsAtEdges() { MoveContent(OffsetToCloseGapsAtEdges()); }

  // The rectangles of the content and of the view, in the viewport's local coordinates.
  Rect ContentRect() const { return RectOf(*content); }
  Rect ViewRect() const { return ViewportOrSelf().LocalRect(); }

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

  // A subclass can override these functions and call the original with another pointer position, or not call
  // it and so ignore the drag.
  void OnDragBegin(const Pointer& pointer) override;
  void OnDrag(const Pointer& pointer) override;
  void OnDragEnd(const Pointer& pointer) override;
  void OnWheel(float steps, const Pointer& pointer) override;

 private:
  RectNode& ViewportOrSelf() const { return viewport ? *viewport : Self(); }
  Rect RectOf(const RectNode& part) const;
  // Returns by how much the content is wider and higher than the view.
  Vec2 ContentOverflow() const;
  void MoveContent(Vec2 distance);
  void MoveContentWithFinger(Vec2 fingerStep);
  // Returns how far the content has to move to close the gaps at the edges of the view.
  Vec2 OffsetToCloseGapsAtEdges() const;
  // The same, or 0 if `movement` is Unrestricted.
  Vec2 OffsetToAllowedPosition() const;
  void MeasureSpeed(float seconds);
  void ContinueScrollingAfterDrag(float frameSeconds);
  void CoastAndSpringBack(int axis, float offsetToAllowedPosition, float seconds);
  bool IsTouched() const;

  int fingerId_ = 0;
  Vec2 fingerPosition_{0, 0};
  // If the content is dragged beyond an edge, it doesn't follow the finger all the way. This is the distance
  // by which it stays behind.
  Vec2 pullBack_{0, 0};
  Vec2 draggedSinceFrame_{0, 0}, speed_{0, 0};
  bool isDragging_ = false, isCoasting_ = false;
  Motion scrolling_;
  Vec2 targetProgress_{0, 0};  // the scroll position at the end of scrolling_
  Rect lastScrollState_;       // the content's rectangle relative to that of the view
};
ENUM_NAMES(ScrollView::Movement, Unrestricted, Elastic, Clamped)

}  // namespace Engine
