#include "engine/canvas/ScrollView.h"

#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kSlowing = 0.12f;  // the fraction of the speed that remains after one second
constexpr float kSlowest = 12;     // units per second; slower content stops
constexpr float kRounding = 0.01f;
constexpr float kNear = 0.5f;  // in units; content that is closer to its edge no longer moves back
constexpr float kSpring = 14;  // the stiffness of the spring that moves the content back; larger is faster

// Returns how far the content follows when it is pulled beyond an edge by the distance `pull`. The resistance
// grows with the distance, and the result is always less than the size of the view.
float Resist(float pull, float viewSize) {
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
  const Affine& place = part.ToScreen();
  const Vec2 low = View().FromScreen(place.Apply({local.x, local.y}));
  const Vec2 high = View().FromScreen(place.Apply({local.Right(), local.Top()}));
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

Vec2 ScrollView::HiddenSize() const {
  return glm::max(ContentRect().Size() - ViewRect().Size(), Vec2(0));
}

Vec2 ScrollView::Progress() const {
  const Rect all = ContentRect(), seen = ViewRect();
  const Vec2 hidden = HiddenSize();
  return {hidden.x > 0 ? (seen.x - all.x) / hidden.x : 0, hidden.y > 0 ? (seen.y - all.y) / hidden.y : 1};
}

void ScrollView::SetProgress(Vec2 progress) {
  MoveContent((Progress() - progress) * HiddenSize());
}

MotionTo<Vec2> ScrollView::ScrollTo(Vec2 progress, double seconds) {
  StopMoving();
  goal_ = progress;
  auto motion =
      AnimateTo(*this, [this] { return Progress(); }, progress, seconds, [this](Vec2 p) { SetProgress(p); });
  motion.InRealTime();
  scrolling_ = motion;
  return motion;
}

void ScrollView::Show(const RectNode& part, double seconds) {
  const Rect wanted = RectOf(part), seen = ViewRect();
  const Vec2 hidden = HiddenSize();
  const auto shift = [](float low, float high, float viewLow, float viewHigh) {
    return high > viewHigh ? high - viewHigh : std::min(0.f, low - viewLow);
  };
  const Vec2 way{shift(wanted.x, wanted.Right(), seen.x, seen.Right()),
                 shift(wanted.y, wanted.Top(), seen.y, seen.Top())};
  ScrollTo(glm::clamp(Progress() + way / glm::max(hidden, Vec2(1)), Vec2(0), Vec2(1)), seconds);
}

void ScrollView::StopMoving() {
  scrolling_.Kill();
  speed_ = {0, 0};
}

void ScrollView::MoveContent(Vec2 distance) {
  content->SetPosition(content->Position() + distance);
}

Vec2 ScrollView::WayBack() const {
  const Rect all = ContentRect(), seen = ViewRect();
  const auto along = [](float low, float size, float viewLow, float viewSize, float pivot) {
    const float spare = std::max(0.f, viewSize - size);
    const float start = low - spare * pivot, end = start + std::max(size, viewSize);
    const float way = start > viewLow ? viewLow - start : std::max(0.f, viewLow + viewSize - end);
    return std::abs(way) < kRounding ? 0 : way;
  };
  return {horizontal ? along(all.x, all.width, seen.x, seen.width, content->Pivot().x) : 0,
          vertical ? along(all.y, all.height, seen.y, seen.height, content->Pivot().y) : 0};
}

void ScrollView::OnDragBegin(const Pointer& pointer) {
  StopMoving();
  dragging_ = true;
  finger_ = pointer.id;
  fingerAt_ = View().FromScreen(pointer.position);
  stretch_ = dragged_ = {0, 0};
}

void ScrollView::OnDrag(const Pointer& pointer) {
  // The finger that was dragging has left the screen, and another one continues.
  if (!dragging_) return ScrollView::OnDragBegin(pointer);
  if (pointer.id != finger_ || !content) return;
  const Vec2 at = View().FromScreen(pointer.position);
  const Vec2 step = (at - fingerAt_) * Vec2(horizontal, vertical);
  fingerAt_ = at;
  dragged_ += step;
  MoveContent(step - stretch_);
  stretch_ = movement == Movement::Unrestricted ? Vec2(0) : WayBack();
  if (movement == Movement::Elastic) {
    const Vec2 size = ViewRect().Size();
    stretch_ -= Vec2(Resist(stretch_.x, size.x), Resist(stretch_.y, size.y));
  }
  MoveContent(stretch_);
}

void ScrollView::OnDragEnd(const Pointer& pointer) {
  if (pointer.id != finger_) return;
  dragging_ = false;
  coasting_ = true;
}

void ScrollView::OnWheel(float steps, const Pointer&) {
  if (!content || dragging_) return;
  const Vec2 way = vertical ? Vec2(0, steps) : Vec2(-steps, 0);
  const Vec2 from = scrolling_.IsActive() ? goal_ : Progress();
  ScrollTo(glm::clamp(from + way * wheelStep / glm::max(HiddenSize(), Vec2(1)), Vec2(0), Vec2(1)), 0.15);
}

// This happens in OnLateFrame, so that changes to the content that other components make in OnFrame are
// already included.
void ScrollView::OnLateFrame() {
  const Rect place = View().ScreenRect();
  // Too small to measure, for example while a panel is opening.
  if (!content || place.width < 1 || place.height < 1) return;
  const float seconds = static_cast<float>(Self().GetWorld().clock.realDelta);
  if (dragging_) {
    MeasureSpeed(seconds);
  } else if (coasting_) {
    Coast(seconds);
  } else if (movement != Movement::Unrestricted) {
    MoveContent(WayBack());
  }
  const Rect all = ContentRect(), seen = ViewRect();
  const Rect now{all.x - seen.x, all.y - seen.y, all.width - seen.width, all.height - seen.height};
  if (now == lastSeen_) return;
  lastSeen_ = now;
  onScroll.Raise();
}

// The speed is averaged over a few frames, because fingers don't move evenly.
void ScrollView::MeasureSpeed(float seconds) {
  if (seconds <= 0) return;
  speed_ = Mix(speed_, std::exchange(dragged_, Vec2(0)) / seconds, std::min(1.f, seconds * 15));
}

void ScrollView::Coast(float seconds) {
  if (IsTouched()) speed_ = {0, 0};
  const Vec2 wayBack = movement == Movement::Unrestricted ? Vec2(0) : WayBack();
  if (!inertia && wayBack == Vec2(0)) speed_ = {0, 0};
  CoastAlong(0, wayBack.x, seconds);
  CoastAlong(1, wayBack.y, seconds);
  const Vec2 left = movement == Movement::Unrestricted ? Vec2(0) : WayBack();
  if (movement == Movement::Clamped && left != Vec2(0)) {
    MoveContent(left);
    speed_ = {0, 0};
  }
  coasting_ = speed_ != Vec2(0) || (movement == Movement::Elastic && glm::length(left) > kNear);
}

void ScrollView::CoastAlong(int axis, float wayBack, float seconds) {
  float& speed = speed_[axis];
  Vec2 step{0, 0};
  if (wayBack != 0 && movement == Movement::Elastic) {
    // A critically damped spring: it returns as fast as possible without overshooting.
    const float pull = speed - kSpring * wayBack, fading = std::exp(-kSpring * seconds);
    step[axis] = wayBack + (pull * seconds - wayBack) * fading;
    speed = (speed - kSpring * pull * seconds) * fading;
  } else {
    speed *= std::pow(kSlowing, seconds);
    step[axis] = wayBack + speed * seconds;
  }
  if (std::abs(speed) < kSlowest) speed = 0;
  MoveContent(step);
}

bool ScrollView::IsTouched() const {
  return std::ranges::any_of(Self().GetWorld().Get<Input>().Pointers(), [this](const Pointer& pointer) {
    return pointer.wentDown && View().ContainsScreenPoint(pointer.position);
  });
}

}  // namespace Engine
