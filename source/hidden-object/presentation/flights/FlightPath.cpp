/*
 * Bends a path between two rectangles around one middle point and lets an object move along it at
 * a nearly even speed. The constructor measures the path in short pieces, and PointAt searches
 * these lengths to find the place that belongs to a fraction.
 */
#include "hidden-object/presentation/flights/FlightPath.h"

#include "engine/motion/Motion.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kSegments = 10;

}  // namespace

FlightPath::FlightPath(const Rect& source, const Rect& target, bool isEnergyBolt) {
  const float extraHeightForDownwardFlight = 2 * source.height;
  Vec2 start = source.Centre();
  const Vec2 end = target.Centre();
  if (isEnergyBolt) start.y -= source.height;
  isDownward_ = start.y > end.y;
  if (isDownward_) start.y += extraHeightForDownwardFlight;
  points_ = {start, MiddlePointOfCurve(start, end), end};
  MeasureSegments();
}

Vec2 FlightPath::MiddlePointOfCurve(Vec2 start, Vec2 end) const {
  const Vec2 bendFraction = isDownward_ ? Vec2(0.2f, 0.75f) : Vec2(0.75f, 0.25f);
  return start + (end - start) * bendFraction;
}

void FlightPath::MeasureSegments() {
  lengthsFromStart_ = {0};
  Vec2 previous = points_.front();
  for (int i = 1; i <= kSegments; ++i) {
    const Vec2 next = PointOnPath(points_, static_cast<float>(i) / kSegments);
    lengthsFromStart_.push_back(lengthsFromStart_.back() + glm::distance(previous, next));
    previous = next;
  }
}

Vec2 FlightPath::PointAt(float fraction) const {
  // These early returns leave only lengths above 0 for the search, so `segmentEnd` is not the
  // first entry and `segmentEnd[-1]` exists.
  if (fraction <= 0 || lengthsFromStart_.back() == 0) return points_.front();
  if (fraction >= 1) return points_.back();
  const float length = fraction * lengthsFromStart_.back();
  const auto segmentEnd = std::ranges::lower_bound(lengthsFromStart_, length);
  const auto segmentNumber = static_cast<float>(segmentEnd - lengthsFromStart_.begin());
  // If the length ends a quarter of the way into the third segment, `segmentNumber` is 3 and
  // `restOfSegment` is 0.75, so the curve is read at (3 - 0.75) / 10 = 0.225.
  const float restOfSegment = (*segmentEnd - length) / (*segmentEnd - segmentEnd[-1]);
  return PointOnPath(points_, (segmentNumber - restOfSegment) / kSegments);
}

}  // namespace HiddenObject
