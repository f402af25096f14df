#include "hidden-object/level/rules/TapJudge.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kSmallArea = 6000;
// How far the finger may move during a tap, in pixels of a screen whose short side has 720 pixels or fewer.
// On larger screens, it may move further.
constexpr float kSteadySlip = 5, kHastySlip = 36;
constexpr float kSlipScreen = 720;
constexpr float kSameSpot = 0.04f;  // as a fraction of the screen's short side
constexpr int kSpamMisses = 5;

float ShortSide(Vec2 screen) {
  return std::min(screen.x, screen.y);
}

float Slip(Vec2 pressed, Vec2 released, Vec2 screen) {
  return glm::distance(pressed, released) / std::max(1.f, ShortSide(screen) / kSlipScreen);
}

}  // namespace

Vec2 TapJudge::HitSize(Vec2 item, float minSize) {
  return item.x * item.y < kSmallArea ? Vec2(minSize) : glm::max(item, Vec2(minSize));
}

std::optional<size_t> TapJudge::Pick(std::span<const Rect> hitRects, Vec2 tap) {
  std::optional<size_t> picked;
  const auto distance = [&](size_t i) { return glm::distance(hitRects[i].Centre(), tap); };
  for (size_t i = 0; i < hitRects.size(); ++i) {
    if (hitRects[i].Contains(tap) && (!picked || distance(i) < distance(*picked))) picked = i;
  }
  return picked;
}

bool TapJudge::IsSteady(Vec2 pressed, Vec2 released, Vec2 screen) {
  return Slip(pressed, released, screen) < kSteadySlip;
}

bool TapJudge::IsHasty(Vec2 pressed, Vec2 released, Vec2 screen) {
  return Slip(pressed, released, screen) < kHastySlip;
}

TapJudge::Consequence TapJudge::Miss(int timePenaltyClickTreshold) {
  ++wrongClicksCount_;
  if (++numWrongClicks_ <= timePenaltyClickTreshold) return Consequence::None;
  Forgive();
  return Consequence::TimePenalty;
}

TapJudge::Consequence TapJudge::MissWithoutClock(Vec2 tap, Vec2 screen) {
  if (glm::distance(tap, lastClickPosition_) <= kSameSpot * ShortSide(screen)) return Consequence::None;
  lastClickPosition_ = tap;
  if (++numWrongClicks_ <= kSpamMisses) return Consequence::None;
  Forgive();
  return Consequence::SpamLock;
}

}  // namespace HiddenObject
