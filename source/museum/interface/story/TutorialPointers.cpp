#include "museum/interface/story/TutorialPointers.h"

#include "engine/scene/World.h"

namespace Vantorel::Museum {

using namespace Engine;

namespace {

constexpr float kSpotlightEasing = 0.1f, kAroundControl = 1.3f, kWideOpen = 0.75f;
constexpr float kClearShare = 0.75f;  // fraction of the hole's picture that is clear; the rest is a soft edge
constexpr float kDialogReach = 1.5f;
// The tutorial's text is shown above a control whose y is lower than this. Otherwise, it is shown below the
// control, where it doesn't cover a panel's title.
constexpr float kLowControls = -250;
constexpr float kHeader = 90;  // height of the balances at the top of the screen
constexpr float kFooter = 30;

// Converts the fraction of a distance that is covered in 1/60 second to the fraction for the current frame.
float ThisFrames(float share) {
  return 1 - std::pow(1 - std::clamp(share, 0.f, 1.f), static_cast<float>(GameClock().delta * 60));
}

Vec2 MiddleOf(const RectNode& control, const RectNode& space) {
  return space.FromScreen(control.ToScreen().Apply((0.5f - control.Pivot()) * control.Size()));
}

}  // namespace

void Spotlight::Shut() {
  reach_ = {0, 0};
  Self().SetSize({0, 0});
}

void Spotlight::FallOn(const RectNode& control) {
  centre_ = MiddleOf(control, *Self().ParentRect());
  reach_ = control.Size() / 2.f * kAroundControl;
}

void Spotlight::OpenWide() {
  const Vec2 screen = Self().ParentRect()->Size();
  centre_ = {0, 0};
  reach_ = Vec2(kWideOpen * std::max(screen.x, screen.y));
}

void Spotlight::OnFrame() {
  const float share = ThisFrames(kSpotlightEasing);
  Self().SetPosition(glm::mix(Self().Position(), centre_, share));
  Self().SetSize(glm::mix(Self().Size(), 2.f * reach_ / kClearShare, share));
}

void TutorialArrow::OnFrame() {
  if (!target_) return;
  const float share = ThisFrames(positioningLerpAmount);
  const Vec2 target = MiddleOf(*target_, *Self().ParentRect());
  const float wanted = target.y + (target.y > kLowControls ? -kDialogReach : kDialogReach) * dialogDistance;
  const float room = std::max(kHeader, (Self().ParentRect()->Size().y - dialog->Size().y) / 2);
  const Vec2 goal{dialog->Position().x, std::clamp(wanted, kFooter - room, room - kHeader)};
  dialog->SetPosition(glm::mix(dialog->Position(), goal, share));

  const Vec2 inwards{target.x > 0 ? -1 : 1, 0};
  away_ = glm::mix(away_, inwards, share);
  Self().SetTurn(glm::degrees(std::atan2(away_.y, away_.x)));
  const auto wave = static_cast<float>(1 - std::abs(std::fmod(GameClock().now * speed, 2) - 1));
  const float distance = target_->Size().x / 2 + glm::mix(minDistance, maxDistance, wave);
  Self().SetPosition(glm::mix(Self().Position(), target + distance * away_, share));
}

}  // namespace Vantorel::Museum
