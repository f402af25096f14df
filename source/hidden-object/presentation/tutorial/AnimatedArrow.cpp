#include "hidden-object/presentation/tutorial/AnimatedArrow.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kMoveDistance = 20, kSmallestScale = 0.5f;
constexpr double kMoveSeconds = 0.6;

}  // namespace

void AnimatedArrow::Pos(float x, float y, float rotation) {
  Hide();
  Self().SetActive(true);
  Self().SetScreenPosition(glm::round(Vec2(x, y)));
  Self().SetScale(1);
  Self().SetTurn(rotation);
  picture->SetPosition({0, 0});
  if (std::fmod(rotation, 90.f) != 0) return;
  moveTween_ =
      MoveTo(*picture, {0, kMoveDistance}, kMoveSeconds).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

void AnimatedArrow::PointAt(RectNode& target, Side side, float edgeFraction) {
  Pos(0, 0, 0);
  target_ = target;
  side_ = side;
  edgeFraction_ = edgeFraction;
  UpdatePosition();
}

void AnimatedArrow::Hide() {
  Stop();
  target_ = {};
  side_.reset();
  Self().SetActive(false);
}

void AnimatedArrow::OnLateFrame() {
  if (side_) target_ ? UpdatePosition() : Hide();
}

void AnimatedArrow::UpdatePosition() {
  const Rect target = target_->ScreenRect(), screen = Self().ParentRect()->ScreenRect();
  const float screenPixelsPerUnit = Self().ParentRect()->ToScreen().xAxis.x;
  const float arrowLength = (picture->Size().y + kMoveDistance) * screenPixelsPerUnit;
  auto degrees = static_cast<float>(*side_);
  Vec2 outward = glm::round(Vec2(-std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))));
  const Vec2 alongEdge = glm::abs(Vec2(outward.y, outward.x));
  const Vec2 middle = target.Centre() + alongEdge * (edgeFraction_ - 0.5f) * target.Size();
  const auto fitsOnScreen = [&](float scale) {
    return screen.Contains(middle + outward * (target.Size() / 2.f + scale * arrowLength));
  };
  const bool needsOppositeSide = !fitsOnScreen(kSmallestScale);
  if (needsOppositeSide) {
    outward = -outward;
    degrees += 180;
  }
  Self().SetScale(fitsOnScreen(1) ? 1 : kSmallestScale);
  Self().SetTurn(degrees);
  Self().SetScreenPosition(glm::round(middle + outward * target.Size() / 2.f));
}

}  // namespace HiddenObject
