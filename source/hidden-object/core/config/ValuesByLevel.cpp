/*
 * Looks up a configured number for a player's level. SegmentAt picks two neighbouring entries and
 * a fraction, from which IntAt and FloatAt compute the result.
 */
#include "hidden-object/core/config/ValuesByLevel.h"

#include "engine/base/Maths.h"

namespace HiddenObject {
namespace {

struct Segment {
  // These refer to entries of the caller's vector, so a segment must not outlive it.
  const ConfApiValPair &from, &to;
  float fraction;
};

Segment SegmentAt(const ValuesByLevel& values, int level) {
  if (level <= values.front().lev) return {values.front(), values.front(), 0};
  if (level >= values.back().lev) return {values.back(), values.back(), 0};
  const auto to = std::ranges::lower_bound(values, level, {}, &ConfApiValPair::lev);
  const auto from = to - 1;
  return {*from, *to, (float(level) - float(from->lev)) / (float(to->lev) - float(from->lev))};
}

}  // namespace

int IntAt(const ValuesByLevel& configuredValues, int playerLevel) {
  const auto [from, to, fraction] = SegmentAt(configuredValues, playerLevel);
  // With 5 at level 0 and 3 at level 10, level 4 gives the fraction 0.4, so 4.2 is rounded to 4.
  // Equal ends skip the float conversion, which could change large numbers.
  return from.val == to.val ? from.val
                            : Engine::RoundToInt(Engine::Mix(float(from.val), float(to.val), fraction));
}

float FloatAt(const ValuesByLevel& configuredValues, int playerLevel) {
  const auto [from, to, fraction] = SegmentAt(configuredValues, playerLevel);
  return Engine::Mix(from.val_f, to.val_f, fraction);
}

}  // namespace HiddenObject
