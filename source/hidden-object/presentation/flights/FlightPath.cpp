#include "hidden-object/presentation/flights/FlightPath.h"

#include "engine/motion/Motion.h"

namespace HiddenObject {

using namespace Engine;

namespace {

constexpr int kSubdivisions = 10;

}  // namespace

FlightPath::FlightPath(const Rect& source, const Rect& target, bool isBolt) {
  Vec2 start = source.Centre();
  const Vec2 end = target.Centre();
  if (isBolt) start.y -= source.height;
  goesDown_ = start.y > end.y;
  if (goesDown_) start.y += 2 * source.height;
  const Vec2 bend = goesDown_ ? Vec2(0.2f, 0.75f) : Vec2(0.75f, 0.25f);
  points_ = {start, start + (end - start) * bend, end};

  lengths_ = {0};
  for (int i = 1; i <= kSubdivisions; ++i) {
    const Vec2 next = PointOnPath(points_, static_cast<float>(i) / kSubdivisions);
    lengths_.push_back(lengths_.back() + glm::distance(std::exchange(start, next), next));
  }
}

Vec2 FlightPath::At(float share) const {
  if (share <= 0 || lengths_.back() == 0) return points_.front();
  if (share >= 1) return points_.back();
  const float length = share * lengths_.back();
  const auto after = std::ranges::lower_bound(lengths_, length);
  const float steps = static_cast<float>(after - lengths_.begin()) - (*after - length) / (*after - after[-1]);
  return PointOnPath(points_, steps / kSubdivisions);
}

}  // namespace HiddenObject
