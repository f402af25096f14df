/*
 * Judges taps by geometry and counts the wrong ones. The static functions keep no state: they size
 * hit areas, choose the item and classify the finger's movement. The two counting methods share
 * numWrongClicks_, which starts again at zero after each penalty, whereas wrongClicksCount_ keeps
 * growing and is raised by CountWrongTap alone.
 */
#include "hidden-object/level/rules/TapRules.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr float kMaxAreaOfSmallItem = 6000;
// Maximum movement of the finger during a tap, in pixels of a screen whose short side has 720 pixels or
// fewer. On larger screens, the finger may move further.
constexpr float kMaxMovementOfPreciseTap = 5, kMaxMovementOfAnyTap = 36;
constexpr float kReferenceShortSide = 720;
constexpr float kSameSpotRadius = 0.04f;  // as a fraction of the screen's short side
constexpr int kWrongTapsBeforeLock = 5;

float ShortSide(Vec2 screen) {
  return std::min(screen.x, screen.y);
}

float ScaledMovement(Vec2 pressed, Vec2 released, Vec2 screen) {
  // With a short side of 1080 the divisor is 1.5, so 9 pixels count as 6. Without the lower bound
  // of 1, small screens would get stricter limits.
  return glm::distance(pressed, released) / std::max(1.f, ShortSide(screen) / kReferenceShortSide);
}

}  // namespace

Vec2 TapRules::HitAreaSize(Vec2 item, float minSize) {
  // The area decides, not the sides: 200 x 20 (4000) becomes 100 x 100, but 200 x 40 (8000)
  // becomes 200 x 100.
  return item.x * item.y < kMaxAreaOfSmallItem ? Vec2(minSize) : glm::max(item, Vec2(minSize));
}

std::optional<size_t> TapRules::FindNearest(std::span<const Rect> hitRects, Vec2 tap) {
  std::optional<size_t> picked;
  const auto distance = [&](size_t i) { return glm::distance(hitRects[i].Centre(), tap); };
  for (size_t i = 0; i < hitRects.size(); ++i) {
    // With equal distances, the lower index wins.
    if (hitRects[i].Contains(tap) && (!picked || distance(i) < distance(*picked))) picked = i;
  }
  return picked;
}

bool TapRules::IsPreciseTap(Vec2 pressed, Vec2 released, Vec2 screen) {
  return ScaledMovement(pressed, released, screen) < kMaxMovementOfPreciseTap;
}

bool TapRules::IsTapDespiteMovement(Vec2 pressed, Vec2 released, Vec2 screen) {
  return ScaledMovement(pressed, released, screen) < kMaxMovementOfAnyTap;
}

TapRules::Penalty TapRules::CountWrongTap(int allowedWrongTaps) {
  ++wrongClicksCount_;
  // With 3 allowed taps, the fourth costs time. With 0, each one does.
  if (++numWrongClicks_ <= allowedWrongTaps) return Penalty::None;
  ResetWrongTaps();
  return Penalty::TimePenalty;
}

TapRules::Penalty TapRules::CountWrongTapInUntimedLevel(Vec2 tap, Vec2 screen) {
  // Compares with the last counted tap. With a short side of 720, taps within 28.8 pixels of it
  // are ignored. The sixth counted tap locks.
  if (glm::distance(tap, lastClickPosition_) <= kSameSpotRadius * ShortSide(screen)) return Penalty::None;
  lastClickPosition_ = tap;
  if (++numWrongClicks_ <= kWrongTapsBeforeLock) return Penalty::None;
  ResetWrongTaps();
  return Penalty::SpamLock;
}

}  // namespace HiddenObject
