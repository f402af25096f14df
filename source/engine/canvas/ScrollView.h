#pragma once

#include "engine/canvas/Widget.h"
#include "engine/input/Input.h"
#include "engine/motion/Motion.h"

namespace Engine {

// Shows a part of something larger, which can be dragged, flicked and wheeled about. Buttons inside still
// work.
//
// The content is a child of the viewport, which cuts off what lies outside it; without a viewport the view's
// own rectangle serves. Content that is smaller than the view rests where its pivot says.
class ScrollView : public Widget, public DragListener, public WheelListener {
 public:
  enum class Movement {
    Unrestricted,
    Elastic,  // gives way beyond the edges and swings back
    Clamped,
  };

  Ref<RectNode> content, viewport;
  bool horizontal = false, vertical = true;
  Movement movement = Movement::Elastic;
  bool inertia = true;
  float wheelStep = 80;
  Event<> onScroll;  // whenever other content has come into view
  FIELDS(content, viewport, horizontal, vertical, movement, inertia, wheelStep, onScroll)

  // Which part is seen: 0, 0 the bottom left of the content, 1, 1 its top right.
  Vec2 Progress() const;
  void SetProgress(Vec2 progress);
  MotionTo<Vec2> ScrollTo(Vec2 progress, double seconds);
  // Scrolls just as far as it takes to see the whole of that node.
  void Show(const RectNode& part, double seconds = 0.3);
  void StopMoving();
  // Moves content that has shrunk back to the edges at once, also under a finger.
  void CloseGaps() { MoveContent(WayBack()); }

  // Both in the units of the viewport.
  Rect ContentRect() const { return RectOf(*content); }
  Rect ViewRect() const { return View().LocalRect(); }

 protected:
  void OnCreate() override;
  void OnLateFrame() override;

  // A subclass may pass on another position, or swallow the drag by not passing it on.
  void OnDragBegin(const Pointer& pointer) override;
  void OnDrag(const Pointer& pointer) override;
  void OnDragEnd(const Pointer& pointer) override;
  void OnWheel(float steps, const Pointer& pointer) override;

 private:
  RectNode& View() const { return viewport ? *viewport : Self(); }
  Rect RectOf(const RectNode& part) const;
  // How much of the content can't be seen at once.
  Vec2 HiddenSize() const;
  void MoveContent(Vec2 distance);
  // How far the content has to move until it leaves no gap at an edge of the view.
  Vec2 WayBack() const;
  void MeasureSpeed(float seconds);
  void Coast(float seconds);
  void CoastAlong(int axis, float wayBack, float seconds);
  bool IsTouched() const;

  int finger_ = 0;
  Vec2 fingerAt_{0, 0};
  Vec2 stretch_{0, 0};  // how far the content lags behind the finger
  Vec2 dragged_{0, 0}, speed_{0, 0};
  bool dragging_ = false, coasting_ = false;
  Motion scrolling_;
  Vec2 goal_{0, 0};  // of that motion
  Rect lastSeen_;
};
ENUM_NAMES(ScrollView::Movement, Unrestricted, Elastic, Clamped)

}  // namespace Engine
