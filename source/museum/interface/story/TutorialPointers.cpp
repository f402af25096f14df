#include "museum/interface/story/TutorialPointers.h"

#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSpotlightEasing = 0.1f, kSizeAroundControl = 1.3f, kFullyOpenSize = 0.75f;
// The spotlight is a dark picture with a clear hole in its middle. The hole takes up about this fraction of
// the picture's width and height, and has a soft edge.
constexpr float kClearFraction = 0.75f;
constexpr float kDialogDistanceFactor = 1.5f;
// The tutorial's text is shown above a control whose y is lower than this. Otherwise, it is shown below the
// control, where it doesn't cover a panel's title.
constexpr float kMaxYForTextAbove = -250;
constexpr float kBalancesHeight = 90;  // height of the bar with the player's coins at the top of the screen
constexpr float kBottomMargin = 30;

// Converts the fraction of a distance that is covered in 1/60 second to the fraction for the current frame.
float FractionThisFrame(float fraction) {
  return 1 - std::pow(1 - std::clamp(fraction, 0.f, 1.f), static_cast<float>(GameClock().delta * 60));
}

Vec2 CentreOf(const RectNode& control, const RectNode& space) {
  return space.FromScreen(control.ToScreen().Apply((0.5f - control.Pivot()) * control.Size()));
}

}  // namespace

void Spotlight::SetLightSizeToZero() {
  halfSize_ = {0, 0};
  Self().SetSize({0, 0});
}

void Spotlight::PointAt(const RectNode& control) {
  centre_ = CentreOf(control, *Self().ParentRect());
  halfSize_ = control.Size() / 2.f * kSizeAroundControl;
}

void Spotlight::LightWholeScreen() {
  const Vec2 screen = Self().ParentRect()->Size();
  centre_ = {0, 0};
  halfSize_ = Vec2(kFullyOpenSize * std::max(screen.x, screen.y));
}

void Spotlight::OnFrame() {
  const float fraction = FractionThisFrame(kSpotlightEasing);
  Self().SetPosition(glm::mix(Self().Position(), centre_, fraction));
  Self().SetSize(glm::mix(Self().Size(), 2.f * halfSize_ / kClearFraction, fraction));
}

void TutorialArrow::OnFrame() {
  if (!target_) return;
  const Vec2 targetPosition = CentreOf(*target_, *Self().ParentRect());
  const float fraction = FractionThisFrame(positioningLerpAmount);
  MoveTextTowards(targetPosition, fraction);
  MoveArrowTowards(targetPosition, fraction);
}

void TutorialArrow::MoveTextTowards(Vec2 target, float fraction) {
  const bool isBelowTarget = target.y > kMaxYForTextAbove;
  const float y =
      target.y + (isBelowTarget ? -kDialogDistanceFactor : kDialogDistanceFactor) * dialogDistance;
  const float maxOffset = std::max(kBalancesHeight, (Self().ParentRect()->Size().y - dialog->Size().y) / 2);
  const Vec2 goal{dialog->Position().x,
                  std::clamp(y, kBottomMargin - maxOffset, maxOffset - kBalancesHeight)};
  dialog->SetPosition(glm::mix(dialog->Position(), goal, fraction));
}

void TutorialArrow::MoveArrowTowards(Vec2 target, float fraction) {
  const Vec2 towardsMiddle{target.x > 0 ? -1 : 1, 0};
  direction_ = glm::mix(direction_, towardsMiddle, fraction);
  Self().SetTurn(glm::degrees(std::atan2(direction_.y, direction_.x)));
  const auto bounce = static_cast<float>(1 - std::abs(std::fmod(GameClock().now * speed, 2) - 1));
  const float distance = target_->Size().x / 2 + glm::mix(minDistance, maxDistance, bounce);
  Self().SetPosition(glm::mix(Self().Position(), target + distance * direction_, fraction));
}

}  // namespace Vantorel::Museum
