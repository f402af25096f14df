#include "engine/canvas/ScrollView.h"

#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kSpeedLeftAfterSecond = 0.12f;  // the fraction of the speed that remains after one second
constexpr float kMinSpeed = 12;                 // units per second; slower content stops
constexpr float kRoundingTolerance = 0.01f;
// If the content has been scrolled too far, a spring moves it back until there is no gap at the edge of the
// view. The last part of the way, which is at most this long in canvas units, is done in one step.
constexpr float kRestingDistance = 0.5f;
// The stiffness of the spring that moves the content back after it was scrolled too far; larger is faster.
constexpr float kSpringStiffness = 14;

struct SpringState {
  float distanceFromRest, speed;
};

// Returns the state of the spring after some seconds. It is critically damped: it returns to its rest
// position as fast as possible without overshooting.
SpringState AdvanceCriticallyDampedSpring(const SpringState& start, float seconds) {
  const float push = start.speed + kSpringStiffness * start.distanceFromRest;
  const float damping = std::exp(-kSpringStiffness * seconds);
  return {(start.distanceFromRest + push * seconds) * damping,
          (start.speed - kSpringStiffness * push * seconds) * damping};
}

// Returns how far the content follows when it is pulled beyond an edge by the distance `pull`. The resistance
// grows with the distance, and the result is always less than the size of the view.
float DistanceAgainstResistance(float pull, float viewSize) {
  if (viewSize <= 0) return 0;
  const float given = (1 - 1 / (std::abs(pull) * 0.55f / viewSize + 1)) * viewSize;
  return std::copysign(given, pull);
}
Vec2 DistanceAgainstResistance(Vec2 pull, Vec2 viewSize) {
  return {DistanceAgainstResistance(pull.x, viewSize.x), DistanceAgainstResistance(pull.y, viewSize.y)};
}

// The extent of the content or the view along one axis.
struct Span {
  float start, size;

  float End() const { return start + size; }
};

// Adds margins to content that is smaller than the view, so that it fills the view. The pivot determines the
// fraction of the margins that is before the content.
Span AddMarginsToFillView(const Span& smallContent, const Span& view, float pivot) {
  const float margins = view.size - smallContent.size;
  return {smallContent.start - margins * pivot, view.size};
}

// Returns how far the content has to move to close the gap between it and an edge of the view.
float OffsetToCloseGap(Span content, const Span& view, float pivot) {
  const bool isSmallerThanView = content.size < view.size;
  if (isSmallerThanView) content = AddMarginsToFillView(content, view, pivot);
  const bool hasGapAtStart = content.start > view.start;
  const float offset = hasGapAtStart ? view.start - content.start : std::max(0.f, view.End() - content.End());
  return std::abs(offset) < kRoundingTolerance ? 0 : offset;
}

}  // namespace

void ScrollView::OnCreate() {
  ViewportOrSelf().SetClipping(Vec4(0));
}

Rect ScrollView::RectOf(const RectNode& part) const {
  const Rect local = part.LocalRect();
  const Affine& toScreen = part.ToScreen();
  const Vec2 low = ViewportOrSelf().FromScreen(toScreen.Apply({local.x, local.y}));
  const Vec2 high = ViewportOrSelf().FromScreen(toScreen.Apply({local.Right(), local.Top()}));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 ScrollView::ContentOverflow() const {
  return glm::max(ContentRect().Size() - ViewRect().Size(), Vec2(0));
}

Vec2 ScrollView::Progress() const {
  const Rect all = ContentRect(), seen = ViewRect();
  const Vec2 scrollable = ContentOverflow();
  return {scrollable.x > 0 ? (seen.x - all.x) / scrollable.x : 0,
          scrollable.y > 0 ? (seen.y - all.y) / scrollable.y : 1};
}

void ScrollView::SetProgress(Vec2 progress) {
  MoveContent((Progress() - progress) * ContentOverflow());
}

MotionTo<Vec2> ScrollView::ScrollTo(Vec2 progressFrom0To1, double seconds) {
  StopMoving();
  targetProgress_ = progressFrom0To1;
  auto motion = AnimateTo(
      *this, [this] { return Progress(); }, progressFrom0To1, seconds, [this](Vec2 p) { SetProgress(p); });
  motion.InRealTime();
  scrolling_ = motion;
  return motion;
}

void ScrollView::Show(const RectNode& part, double seconds) {
  const Rect target = RectOf(part), visible = ViewRect();
  const auto distanceAlongAxis = [](float low, float high, float viewLow, float viewHigh) {
    return high > viewHigh ? high - viewHigh : std::min(0.f, low - viewLow);
  };
  const Vec2 distance{distanceAlongAxis(target.x, target.Right(), visible.x, visible.Right()),
                      distanceAlongAxis(target.y, target.Top(), visible.y, visible.Top())};
  const Vec2 progress = Progress() + distance / glm::max(ContentOverflow(), Vec2(1));
  ScrollTo(glm::clamp(progress, Vec2(0), Vec2(1)), seconds);
}

void ScrollView::StopMoving() {
  scrolling_.Kill();
  speed_ = {0, 0};
}

void ScrollView::MoveContent(Vec2 distance) {
  content->SetPosition(content->Position() + distance);
}

Vec2 ScrollView::OffsetToCloseGapsAtEdges() const {
  const Rect inner = ContentRect(), view = ViewRect();
  const Vec2 pivot = content->Pivot();
  Vec2 offset(0);
  if (horizontal) offset.x = OffsetToCloseGap({inner.x, inner.width}, {view.x, view.width}, pivot.x);
  if (vertical) offset.y = OffsetToCloseGap({inner.y, inner.height}, {view.y, view.height}, pivot.y);
  return offset;
}

Vec2 ScrollView::OffsetToAllowedPosition() const {
  return movement == Movement::Unrestricted ? Vec2(0) : OffsetToCloseGapsAtEdges();
}

void ScrollView::OnDragBegin(const Pointer& pointer) {
  StopMoving();
  isDragging_ = true;
  fingerId_ = pointer.id;
  fingerPosition_ = ViewportOrSelf().FromScreen(pointer.position);
  pullBack_ = draggedSinceFrame_ = {0, 0};
}

void ScrollView::OnDrag(const Pointer& pointer) {
  const bool canOtherFingerTakeOver = !isDragging_;
  if (canOtherFingerTakeOver) return ScrollView::OnDragBegin(pointer);
  if (pointer.id != fingerId_ || !content) return;
  const Vec2 position = ViewportOrSelf().FromScreen(pointer.position);
  const Vec2 fingerStep = (position - fingerPosition_) * Vec2(horizontal, vertical);
  fingerPosition_ = position;
  draggedSinceFrame_ += fingerStep;
  MoveContentWithFinger(fingerStep);
}

// Moves the content by the same distance as the finger. If this leaves a gap between the content and an edge
// of the view, moves the content back. `movement` determines how far.
void ScrollView::MoveContentWithFinger(Vec2 fingerStep) {
  MoveContent(fingerStep - pullBack_);
  pullBack_ = OffsetToAllowedPosition();
  if (movement == Movement::Elastic) pullBack_ -= DistanceAgainstResistance(pullBack_, ViewRect().Size());
  MoveContent(pullBack_);
}

void ScrollView::OnDragEnd(const Pointer& pointer) {
  if (pointer.id != fingerId_) return;
  isDragging_ = false;
  isCoasting_ = true;
}

void ScrollView::OnWheel(float steps, const Pointer&) {
  if (!content || isDragging_) return;
  const Vec2 way = vertical ? Vec2(0, steps) : Vec2(-steps, 0);
  const Vec2 from = scrolling_.IsActive() ? targetProgress_ : Progress();
  ScrollTo(glm::clamp(from + way * wheelStep / glm::max(ContentOverflow(), Vec2(1)), Vec2(0), Vec2(1)), 0.15);
}

// The content is moved in OnLateFrame, because other components can change it in OnFrame.
void ScrollView::OnLateFrame() {
  const Rect viewOnScreen = ViewportOrSelf().ScreenRect();
  // The view can be too small to measure, for example while a panel is opening.
  const bool isTooSmallToMeasure = viewOnScreen.width < 1 || viewOnScreen.height < 1;
  if (!content || isTooSmallToMeasure) return;
  const float seconds = static_cast<float>(Self().GetWorld().clock.realDelta);
  if (isDragging_) {
    MeasureSpeed(seconds);
  } else if (isCoasting_) {
    ContinueScrollingAfterDrag(seconds);
  } else {
    MoveContent(OffsetToAllowedPosition());
  }
  const Rect contentRect = ContentRect(), viewRect = ViewRect();
  const Rect scrollState{contentRect.x - viewRect.x, contentRect.y - viewRect.y,
                         contentRect.width - viewRect.width, contentRect.height - viewRect.height};
  if (scrollState == lastScrollState_) return;
  lastScrollState_ = scrollState;
  onScroll.Raise();
}

// The speed is averaged over a few frames, because fingers don't move evenly.
void ScrollView::MeasureSpeed(float seconds) {
  if (seconds <= 0) return;
  speed_ = Mix(speed_, std::exchange(draggedSinceFrame_, Vec2(0)) / seconds, std::min(1.f, seconds * 15));
}

void ScrollView::ContinueScrollingAfterDrag(float frameSeconds) {
  const Vec2 offsetToAllowed = OffsetToAllowedPosition();
  const bool isSpringingBack = offsetToAllowed != Vec2(0);
  const bool mayKeepMoving = !IsTouched() && (inertia || isSpringingBack);
  if (!mayKeepMoving) speed_ = {0, 0};
  constexpr int kHorizontal = 0, kVertical = 1;
  CoastAndSpringBack(kHorizontal, offsetToAllowed.x, frameSeconds);
  CoastAndSpringBack(kVertical, offsetToAllowed.y, frameSeconds);
  const Vec2 remaining = OffsetToAllowedPosition();
  if (movement == Movement::Clamped && remaining != Vec2(0)) {
    MoveContent(remaining);
    speed_ = {0, 0};
  }
  const bool isReturning = movement == Movement::Elastic && glm::length(remaining) > kRestingDistance;
  isCoasting_ = speed_ != Vec2(0) || isReturning;
}

void ScrollView::CoastAndSpringBack(int axis, float offsetToAllowedPosition, float seconds) {
  float& speed = speed_[axis];
  Vec2 step{0, 0};
  const bool isPulledBackBySpring = offsetToAllowedPosition != 0 && movement == Movement::Elastic;
  if (isPulledBackBySpring) {
    const SpringState before{-offsetToAllowedPosition, speed};
    const SpringState after = AdvanceCriticallyDampedSpring(before, seconds);
    step[axis] = after.distanceFromRest - before.distanceFromRest;
    speed = after.speed;
  } else {
    speed *= std::pow(kSpeedLeftAfterSecond, seconds);
    step[axis] = offsetToAllowedPosition + speed * seconds;
  }
  if (std::abs(speed) < kMinSpeed) speed = 0;
  MoveContent(step);
}

bool ScrollView::IsTouched() const {
  return std::ranges::any_of(Self().GetWorld().Get<Input>().Pointers(), [this](const Pointer& pointer) {
    return pointer.wentDown && ViewportOrSelf().ContainsScreenPoint(pointer.position);
  });
}

}  // namespace Engine
