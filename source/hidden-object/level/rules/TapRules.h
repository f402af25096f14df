#pragma once

#include <optional>
#include <span>

#include "engine/base/Maths.h"

namespace HiddenObject {

// Decides which item a tap on the picture of a level has hit, and what a wrong tap costs. Positions are in
// screen pixels.
class TapRules {
 public:
  enum class Penalty { None, TimePenalty, SpamLock };

  // Returns the size of the area around an item's middle in which a tap finds the item, in pixels of the
  // level's picture. Each side is at least `minSize`, so that small items can be hit.
  static Engine::Vec2 HitAreaSize(Engine::Vec2 itemSize, float minSize = 100);
  // Returns the index of the rectangle that contains the tap, or nullopt if there is none. If several contain
  // it, returns the one with the nearest centre.
  static std::optional<size_t> FindNearest(std::span<const Engine::Rect> hitRects, Engine::Vec2 tap);
  // Returns whether the finger has hardly moved between press and release. Only such a tap can be a wrong
  // tap, because a finger that moves probably wants to pan the picture. Screens with more pixels allow more
  // pixels of movement.
  static bool IsPreciseTap(Engine::Vec2 pressedAt, Engine::Vec2 releasedAt, Engine::Vec2 screenSize);
  // Returns whether the finger has moved little enough for a tap on an item. The tap then counts for the item
  // on which the finger was put down, even if the picture has already moved a little with the finger.
  static bool IsTapDespiteMovement(Engine::Vec2 pressedAt, Engine::Vec2 releasedAt, Engine::Vec2 screenSize);

  // Counts a wrong tap in a level with a clock. The first `allowedWrongTaps` wrong taps are free. The
  // next one costs time, and then counting begins again.
  Penalty CountWrongTap(int allowedWrongTaps);
  // Counts a wrong tap in the first level, which has no clock. Many wrong taps in different places lock the
  // picture for a while.
  Penalty CountWrongTapInUntimedLevel(Engine::Vec2 tap, Engine::Vec2 screenSize);
  void ResetWrongTaps() { numWrongClicks_ = 0; }

  int wrongClicksCount() const { return wrongClicksCount_; }

 private:
  int numWrongClicks_ = 0, wrongClicksCount_ = 0;
  Engine::Vec2 lastClickPosition_{0, 0};
};

}  // namespace HiddenObject
