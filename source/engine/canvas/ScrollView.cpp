#include "engine/canvas/ScrollView.h"

#include "engine/scene/World.h"

namespace Engine {
namespace {

constexpr float kSlowing = 0.12f;  // what is left of the speed after a second
constexpr float kSlowest = 12;     // units a second; less is rest
constexpr float kRounding = 0.01f;
constexpr float kNear = 0.5f;  // so few units from an edge count as there
constexpr float kSpring = 14;  // the larger, the quicker it swings back

// The farther it is pulled, the less the content gives way; never more than the view's size.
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
  if (!dragging_) return ScrollView::OnDragBegin(pointer);  // the finger that led has left the screen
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

// Late, so that whatever has changed the content in this frame is already done.
void ScrollView::OnLateFrame() {
  const Rect place = View().ScreenRect();
  if (!content || place.width < 1 || place.height < 1) return;  // too small to measure, as when a panel opens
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

// Evened out over a few frames, since fingers don't move evenly.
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
    // A spring that just doesn't swing over.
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
