#include "hidden-object/presentation/tutorial/AnimatedArrow.h"

#include "engine/canvas/CanvasMotions.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kMoveDistance = 20, kSmallestScale = 0.5f, kFullScale = 1;
constexpr double kMoveSeconds = 0.6;

float RotationInDegrees(AnimatedArrow::Side side) {
  return static_cast<float>(side);
}

// Returns the direction from the centre of the target to the arrow, as a horizontal or vertical vector of
// length 1.
Vec2 DirectionToSide(AnimatedArrow::Side side) {
  const float radians = glm::radians(RotationInDegrees(side));
  return glm::round(Vec2(-std::sin(radians), std::cos(radians)));
}

// Returns the centre of the target, moved parallel to the edge at which the arrow points. A fraction of 0 or
// 1 moves it level with an end of the edge, and 0.5 leaves it in the middle.
Vec2 MoveCentreAlongEdge(const Rect& target, Vec2 directionToArrow, float fractionAlongEdge) {
  const Vec2 alongEdge = glm::abs(Vec2(directionToArrow.y, directionToArrow.x));
  return target.Centre() + alongEdge * (fractionAlongEdge - 0.5f) * target.Size();
}

}  // namespace

void AnimatedArrow::Pos(float screenX, float screenY, float rotationDegrees) {
  Hide();
  Self().SetActive(true);
  Self().SetScreenPosition(glm::round(Vec2(screenX, screenY)));
  Self().SetScale(1);
  Self().SetTurn(rotationDegrees);
  picture->SetPosition({0, 0});
  if (std::fmod(rotationDegrees, 90.f) != 0) return;
  moveTween_ =
      MoveTo(*picture, {0, kMoveDistance}, kMoveSeconds).Eased(Ease::QuadEaseInOut).Loops(-1).BackAndForth();
}

void AnimatedArrow::PointAt(RectNode& target, Side side, float fractionAlongEdge) {
  Pos(0, 0, 0);
  target_ = target;
  side_ = side;
  fractionAlongEdge_ = fractionAlongEdge;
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
  float arrowRotation = RotationInDegrees(*side_);
  Vec2 directionToArrow = DirectionToSide(*side_);
  const Vec2 movedCentre = MoveCentreAlongEdge(target, directionToArrow, fractionAlongEdge_);
  const auto fitsOnScreen = [&](Vec2 direction, float scale) {
    const Vec2 endOfArrow = movedCentre + direction * (target.Size() / 2.f + scale * arrowLength);
    return screen.Contains(endOfArrow);
  };
  const bool needsOppositeSide = !fitsOnScreen(directionToArrow, kSmallestScale);
  if (needsOppositeSide) {
    directionToArrow = -directionToArrow;
    arrowRotation += 180;
  }
  Self().SetScale(fitsOnScreen(directionToArrow, kFullScale) ? kFullScale : kSmallestScale);
  Self().SetTurn(arrowRotation);
  const Vec2 arrowTip = movedCentre + directionToArrow * target.Size() / 2.f;
  Self().SetScreenPosition(glm::round(arrowTip));
}

}  // namespace HiddenObject
