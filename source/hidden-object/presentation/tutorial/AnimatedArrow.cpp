#include "hidden-object/presentation/tutorial/AnimatedArrow.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kBob = 20, kSmallest = 0.5f;
constexpr double kBobSeconds = 0.6;

}  // namespace

void AnimatedArrow::Pos(float x, float y, float rot) {
  Hide();
  Self().SetActive(true);
  Self().SetScreenPosition(glm::round(Vec2(x, y)));
  Self().SetScale(1);
  Self().SetTurn(rot);
  picture->SetPosition({0, 0});
  if (std::fmod(rot, 90.f) != 0) return;
  moveTween_ = MoveTo(*picture, {0, kBob}, kBobSeconds).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

void AnimatedArrow::PointAt(RectNode& target, Side side, float along) {
  Pos(0, 0, 0);
  target_ = target;
  side_ = side;
  along_ = along;
  Follow();
}

void AnimatedArrow::Hide() {
  Stop();
  target_ = {};
  side_.reset();
  Self().SetActive(false);
}

void AnimatedArrow::OnLateFrame() {
  if (side_) target_ ? Follow() : Hide();
}

void AnimatedArrow::Follow() {
  const Rect target = target_->ScreenRect(), screen = Self().ParentRect()->ScreenRect();
  const float length = (picture->Size().y + kBob) * Self().ParentRect()->ToScreen().xAxis.x;
  auto degrees = static_cast<float>(*side_);
  Vec2 away = glm::round(Vec2(-std::sin(glm::radians(degrees)), std::cos(glm::radians(degrees))));
  const Vec2 middle = target.Centre() + glm::abs(Vec2(away.y, away.x)) * (along_ - 0.5f) * target.Size();
  const auto fits = [&](float scale) {
    return screen.Contains(middle + away * (target.Size() / 2.f + scale * length));
  };
  if (!fits(kSmallest)) {
    away = -away;
    degrees += 180;
  }
  Self().SetScale(fits(1) ? 1 : kSmallest);
  Self().SetTurn(degrees);
  Self().SetScreenPosition(glm::round(middle + away * target.Size() / 2.f));
}

}  // namespace HiddenObject
