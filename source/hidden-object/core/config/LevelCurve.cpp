/*
 * Reads a curve at a level by finding the two points around it and mixing their numbers. IntAt and
 * FloatAt share that search and differ in the member they read and in rounding.
 */
#include "hidden-object/core/config/LevelCurve.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

struct Segment {
  const ConfApiValPair &from, &to;
  float fraction;
};

Segment SegmentAt(const LevelCurve& curve, int level) {
  // These two exits ensure that the search below finds a point with a predecessor and that the two
  // levels differ, so the division is never by zero.
  if (level <= curve.front().lev) return {curve.front(), curve.front(), 0};
  if (level >= curve.back().lev) return {curve.back(), curve.back(), 0};
  const auto to = std::ranges::lower_bound(curve, level, {}, &ConfApiValPair::lev);
  const auto from = to - 1;
  return {*from, *to, (float(level) - float(from->lev)) / (float(to->lev) - float(from->lev))};
}

}  // namespace

int IntAt(const LevelCurve& configuredValues, int level) {
  const auto [from, to, fraction] = SegmentAt(configuredValues, level);
  return from.val == to.val ? from.val
                            : Engine::RoundToInt(Engine::Mix(float(from.val), float(to.val), fraction));
}

float FloatAt(const LevelCurve& configuredValues, int level) {
  const auto [from, to, fraction] = SegmentAt(configuredValues, level);
  return Engine::Mix(from.val_f, to.val_f, fraction);
}

}  // namespace HiddenObject
