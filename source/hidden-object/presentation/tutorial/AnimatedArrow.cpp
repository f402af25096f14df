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
  const float length = (picture->Size().y + kMoveDistance) * Self().ParentRect()->ToScreen().xAxis.x;
  auto degrees = static_cast<float>(*side_);
  Vec2 direction = glm::round(Vec2(-std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))));
  const Vec2 edgeCentre =
      target.Centre() + glm::abs(Vec2(direction.y, direction.x)) * (edgeFraction_ - 0.5f) * target.Size();
  const auto fits = [&](float scale) {
    return screen.Contains(edgeCentre + direction * (target.Size() / 2.f + scale * length));
  };
  if (!fits(kSmallestScale)) {
    direction = -direction;
    degrees += 180;
  }
  Self().SetScale(fits(1) ? 1 : kSmallestScale);
  Self().SetTurn(degrees);
  Self().SetScreenPosition(glm::round(edgeCentre + direction * target.Size() / 2.f));
}

}  // namespace HiddenObject
