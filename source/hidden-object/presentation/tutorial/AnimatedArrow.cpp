/*
 * Places an arrow either at a fixed point or beside a target that it follows in every late frame.
 * Pos resets everything and starts the back-and-forth motion; PointAt builds on it and then stores
 * the target and side. The node itself carries position, scale and rotation, while the motion
 * moves only the picture inside it, so the two don't disturb each other.
 */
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
  // Rounding removes the tiny remainders of sine and cosine: Left, at 90 degrees, gives exactly
  // (-1, 0).
  return glm::round(Vec2(-std::sin(radians), std::cos(radians)));
}

}  // namespace

void AnimatedArrow::Pos(float screenX, float screenY, float rotationDegrees) {
  // Forgets an earlier target, which would otherwise pull the arrow away from this position in the
  // next late frame.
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
  // Stored after Pos, because Pos calls Hide, which clears the target and the side.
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
  const Vec2 direction = DirectionToSide(*side_);
  const float rotation = RotationInDegrees(*side_);
  if (FitsOnScreen(direction, kSmallestScale)) {
    PlaceBesideTarget(direction, rotation);
  } else {
    PlaceBesideTarget(-direction, rotation + 180);
  }
}

void AnimatedArrow::PlaceBesideTarget(Vec2 directionFromTarget, float rotationDegrees) {
  const bool hasSpaceForFullSize = FitsOnScreen(directionFromTarget, kFullScale);
  Self().SetScale(hasSpaceForFullSize ? kFullScale : kSmallestScale);
  Self().SetTurn(rotationDegrees);
  Self().SetScreenPosition(glm::round(PositionBesideTarget(directionFromTarget, 0)));
}

bool AnimatedArrow::FitsOnScreen(Vec2 directionFromTarget, float scale) const {
  const float screenPixelsPerUnit = Self().ParentRect()->ToScreen().xAxis.x;
  // Includes the distance of the motion. A picture 100 units high at 2 pixels per unit needs 240
  // pixels at full scale and 120 at half, so 150 free pixels give the small arrow.
  const float arrowLength = (picture->Size().y + kMoveDistance) * screenPixelsPerUnit;
  const Vec2 endOfArrow = PositionBesideTarget(directionFromTarget, scale * arrowLength);
  return Self().ParentRect()->ScreenRect().Contains(endOfArrow);
}

Vec2 AnimatedArrow::PositionBesideTarget(Vec2 directionFromTarget, float distanceFromEdge) const {
  const Rect target = target_->ScreenRect();
  const Vec2 alongEdge = glm::abs(Vec2(directionFromTarget.y, directionFromTarget.x));
  // For a target centred at (200, 100) with size (80, 40), side Above and fraction 0.75, the start
  // is (220, 100). The upper edge is then reached at (220, 120).
  const Vec2 startPoint = target.Centre() + alongEdge * (fractionAlongEdge_ - 0.5f) * target.Size();
  return startPoint + directionFromTarget * (target.Size() / 2.f + distanceFromEdge);
}

}  // namespace HiddenObject
