#include "engine/canvas/ScrollView.h"

#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kSpeedLeftAfterSecond = 0.12f;  // the fraction of the speed that remains after one second
constexpr float kMinSpeed = 12;                 // units per second; slower content stops
constexpr float kRoundingTolerance = 0.01f;
// In units. Content that moves back and has come this close to its edge is placed there in one step.
constexpr float kRestingDistance = 0.5f;
// The stiffness of the spring that moves the content back to its edge; larger is faster.
constexpr float kSpringStiffness = 14;

// Returns how far the content follows when it is pulled beyond an edge by the distance `pull`. The resistance
// grows with the distance, and the result is always less than the size of the view.
float DistanceAgainstResistance(float pull, float viewSize) {
  if (viewSize <= 0) return 0;
  const float given = (1 - 1 / (std::abs(pull) * 0.55f / viewSize + 1)) * viewSize;
  return std::copysign(given, pull);
}

}  // namespace

void ScrollView::OnCreate() {
  View().SetClipping(Vec4(0));
}

Rect ScrollView::RectOf(const RectNode& part) const {
  const Rect local = part.LocalRect();
  const Affine& toScreen = part.ToScreen();
  const Vec2 low = View().FromScreen(toScreen.Apply({local.x, local.y}));
  const Vec2 high = View().FromScreen(toScreen.Apply({local.Right(), local.Top()}));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 ScrollView::ScrollableSize() const {
  return glm::max(ContentRect().Size() - ViewRect().Size(), Vec2(0));
}

Vec2 ScrollView::Progress() const {
  const Rect all = ContentRect(), seen = ViewRect();
  const Vec2 scrollable = ScrollableSize();
  return {scrollable.x > 0 ? (seen.x - all.x) / scrollable.x : 0,
          scrollable.y > 0 ? (seen.y - all.y) / scrollable.y : 1};
}

void ScrollView::SetProgress(Vec2 progress) {
  MoveContent((Progress() - progress) * ScrollableSize());
}

MotionTo<Vec2> ScrollView::ScrollTo(Vec2 progress, double seconds) {
  StopMoving();
  targetProgress_ = progress;
  auto motion =
      AnimateTo(*this, [this] { return Progress(); }, progress, seconds, [this](Vec2 p) { SetProgress(p); });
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
  const Vec2 progress = Progress() + distance / glm::max(ScrollableSize(), Vec2(1));
  ScrollTo(glm::clamp(progress, Vec2(0), Vec2(1)), seconds);
}

void ScrollView::StopMoving() {
  scrolling_.Kill();
  speed_ = {0, 0};
}

void ScrollView::MoveContent(Vec2 distance) {
  content->SetPosition(content->Position() + distance);
}

Vec2 ScrollView::DistanceToEdges() const {
  const Rect all = ContentRect(), view = ViewRect();
  const auto distanceAlongAxis = [](float start, float size, float viewStart, float viewSize, float pivot) {
    // Content that is smaller than the view is treated as if it had free space around it.
    const float spaceAroundContent = std::max(0.f, viewSize - size);
    const float low = start - spaceAroundContent * pivot, high = low + std::max(size, viewSize);
    const bool hasGapAtStart = low > viewStart;
    const float distance = hasGapAtStart ? viewStart - low : std::max(0.f, viewStart + viewSize - high);
    return std::abs(distance) < kRoundingTolerance ? 0 : distance;
  };
  return {horizontal ? distanceAlongAxis(all.x, all.width, view.x, view.width, content->Pivot().x) : 0,
          vertical ? distanceAlongAxis(all.y, all.height, view.y, view.height, content->Pivot().y) : 0};
}

Vec2 ScrollView::DistanceToBounds() const {
  return movement == Movement::Unrestricted ? Vec2(0) : DistanceToEdges();
}

void ScrollView::OnDragBegin(const Pointer& pointer) {
  StopMoving();
  isDragging_ = true;
  fingerId_ = pointer.id;
  fingerPosition_ = View().FromScreen(pointer.position);
  lagBehindFinger_ = draggedSinceFrame_ = {0, 0};
}

void ScrollView::OnDrag(const Pointer& pointer) {
  const bool hasFirstFingerLeft = !isDragging_;
  if (hasFirstFingerLeft) return ScrollView::OnDragBegin(pointer);
  if (pointer.id != fingerId_ || !content) return;
  const Vec2 position = View().FromScreen(pointer.position);
  const Vec2 step = (position - fingerPosition_) * Vec2(horizontal, vertical);
  fingerPosition_ = position;
  draggedSinceFrame_ += step;
  MoveContent(step - lagBehindFinger_);
  lagBehindFinger_ = DistanceToBounds();
  if (movement == Movement::Elastic) {
    const Vec2 viewSize = ViewRect().Size();
    lagBehindFinger_ -= Vec2(DistanceAgainstResistance(lagBehindFinger_.x, viewSize.x),
                             DistanceAgainstResistance(lagBehindFinger_.y, viewSize.y));
  }
  MoveContent(lagBehindFinger_);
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
  ScrollTo(glm::clamp(from + way * wheelStep / glm::max(ScrollableSize(), Vec2(1)), Vec2(0), Vec2(1)), 0.15);
}

// This happens in OnLateFrame, so that changes to the content that other components make in OnFrame are
// already included.
void ScrollView::OnLateFrame() {
  const Rect viewOnScreen = View().ScreenRect();
  // The view can be too small to measure, for example while a panel is opening.
  const bool isTooSmallToMeasure = viewOnScreen.width < 1 || viewOnScreen.height < 1;
  if (!content || isTooSmallToMeasure) return;
  const float seconds = static_cast<float>(Self().GetWorld().clock.realDelta);
  if (isDragging_) {
    MeasureSpeed(seconds);
  } else if (isCoasting_) {
    ContinueScrolling(seconds);
  } else {
    MoveContent(DistanceToBounds());
  }
  const Rect all = ContentRect(), view = ViewRect();
  const Rect scrollState{all.x - view.x, all.y - view.y, all.width - view.width, all.height - view.height};
  if (scrollState == lastScrollState_) return;
  lastScrollState_ = scrollState;
  onScroll.Raise();
}

// The speed is averaged over a few frames, because fingers don't move evenly.
void ScrollView::MeasureSpeed(float seconds) {
  if (seconds <= 0) return;
  speed_ = Mix(speed_, std::exchange(draggedSinceFrame_, Vec2(0)) / seconds, std::min(1.f, seconds * 15));
}

void ScrollView::ContinueScrolling(float seconds) {
  const Vec2 toBounds = DistanceToBounds();
  const bool mustStop = IsTouched() || (!inertia && toBounds == Vec2(0));
  if (mustStop) speed_ = {0, 0};
  ScrollAlongAxis(0, toBounds.x, seconds);
  ScrollAlongAxis(1, toBounds.y, seconds);
  const Vec2 remaining = DistanceToBounds();
  if (movement == Movement::Clamped && remaining != Vec2(0)) {
    MoveContent(remaining);
    speed_ = {0, 0};
  }
  const bool isReturning = movement == Movement::Elastic && glm::length(remaining) > kRestingDistance;
  isCoasting_ = speed_ != Vec2(0) || isReturning;
}

void ScrollView::ScrollAlongAxis(int axis, float distanceToBounds, float seconds) {
  float& speed = speed_[axis];
  Vec2 step{0, 0};
  const bool isPulledBack = distanceToBounds != 0 && movement == Movement::Elastic;
  if (isPulledBack) {
    // A critically damped spring: it returns as fast as possible without overshooting.
    const float pull = speed - kSpringStiffness * distanceToBounds;
    const float springDamping = std::exp(-kSpringStiffness * seconds);
    step[axis] = distanceToBounds + (pull * seconds - distanceToBounds) * springDamping;
    speed = (speed - kSpringStiffness * pull * seconds) * springDamping;
  } else {
    speed *= std::pow(kSpeedLeftAfterSecond, seconds);
    step[axis] = distanceToBounds + speed * seconds;
  }
  if (std::abs(speed) < kMinSpeed) speed = 0;
  MoveContent(step);
}

bool ScrollView::IsTouched() const {
  return std::ranges::any_of(Self().GetWorld().Get<Input>().Pointers(), [this](const Pointer& pointer) {
    return pointer.wentDown && View().ContainsScreenPoint(pointer.position);
  });
}

}  // namespace Engine
