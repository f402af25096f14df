#pragma once

#include <optional>
#include <span>

#include "engine/base/Maths.h"

namespace HiddenObject {

// What a tap on the scene has hit, and what missing costs. Places are pixels of the screen.
class TapJudge {
 public:
  enum class Consequence { None, TimePenalty, SpamLock };

  // The part about an item's middle that counts for it, in pixels of the scene.
  static Engine::Vec2 HitSize(Engine::Vec2 item, float minSize = 100);
  // Among several that were hit, the one whose middle is nearest.
  static std::optional<size_t> Pick(std::span<const Engine::Rect> hitRects, Engine::Vec2 tap);
  // Only a finger that has kept still can miss; one that slid was about to pan. Finer screens allow more
  // pixels.
  static bool IsSteady(Engine::Vec2 pressed, Engine::Vec2 released, Engine::Vec2 screen);
  // A hasty one slides further, even into a pan, and still means the thing that it came down on.
  static bool IsHasty(Engine::Vec2 pressed, Engine::Vec2 released, Engine::Vec2 screen);

  // On a level with a clock: every miss beyond that many costs time, and the count begins anew.
  Consequence Miss(int timePenaltyClickTreshold);
  // On the first level, which has none: tapping all over the place locks the scene for a while.
  Consequence MissWithoutClock(Engine::Vec2 tap, Engine::Vec2 screen);
  void Forgive() { numWrongClicks_ = 0; }

  int wrongClicksCount() const { return wrongClicksCount_; }

 private:
  int numWrongClicks_ = 0, wrongClicksCount_ = 0;
  Engine::Vec2 lastClickPosition_{0, 0};
};

}  // namespace HiddenObject
