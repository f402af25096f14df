#include "museum/modelling/model/Triangulate.h"

#include <queue>

namespace Vantorel::Modelling {
namespace {

using Point = glm::dvec2;

// Returns twice the triangle's area. The result is negative if the corners are in clockwise order.
double TwiceArea(Point a, Point b, Point c) {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Splits a polygon into triangles by cutting off one corner after the other ("ear clipping"). Of the corners
// that can be cut off, it takes the one with the shortest cut, so that the triangles stay short. The polygon
// can be a rising handrail, seen from above, and long triangles wouldn't follow its slope. Short triangles
// also make the search for points inside a triangle faster.
class EarCutter {
 public:
  explicit EarCutter(std::span<const Engine::Vec2> outline) : remaining_(static_cast<int>(outline.size())) {
    LinkCorners(outline);
    for (int i = 0; i < remaining_; ++i) {
      AddCandidate(i);
      if (PointsOutwards(i)) continue;
      for (const int axis : {0, 1}) reflexCorners_[axis].push_back({corners_[i].position[axis], i});
    }
    for (auto& corners : reflexCorners_) std::ranges::sort(corners, {}, &ReflexCorner::coordinate);
  }

  std::vector<Triangle> Cut() {
    std::vector<Triangle> triangles;
    while (remaining_ >= 3) {
      const std::optional<int> ear = NextEar();
      if (ear) triangles.push_back({corners_[*ear].previous, *ear, corners_[*ear].next});
      Remove(ear ? *ear : FlattestCorner());
    }
    return triangles;
  }

 private:
  struct Corner {
    Point position;
    int previous, next;
    bool isCutOff = false;
  };
  // A corner that doesn't point outwards. Only such corners can lie inside a triangle that is to be cut off.
  struct ReflexCorner {
    double coordinate;
    int corner;
  };
  // A corner that may be cut off next. Contains the length of the new edge, which would connect the corner's
  // two neighbours, and the index of the corner.
  using Candidate = std::pair<double, int>;

  // Links the corners counter-clockwise, whichever way the outline runs.
  void LinkCorners(std::span<const Engine::Vec2> outline) {
    const int count = static_cast<int>(outline.size());
    double twiceArea = 0;
    for (int i = 1; i + 1 < count; ++i) twiceArea += TwiceArea(outline[0], outline[i], outline[i + 1]);
    const bool isClockwise = twiceArea < 0;
    for (int i = 0; i < count; ++i) {
      const int indexBefore = (i + count - 1) % count, indexAfter = (i + 1) % count;
      corners_.push_back(
          {outline[i], isClockwise ? indexAfter : indexBefore, isClockwise ? indexBefore : indexAfter});
    }
  }

  Point Previous(int i) const { return corners_[corners_[i].previous].position; }
  Point Next(int i) const { return corners_[corners_[i].next].position; }
  double TwiceAreaOfTriangleAt(int i) const { return TwiceArea(Previous(i), corners_[i].position, Next(i)); }
  bool PointsOutwards(int i) const { return TwiceAreaOfTriangleAt(i) > 0; }
  double CutLength(int i) const { return glm::distance(Previous(i), Next(i)); }
  void AddCandidate(int i) { candidates_.emplace(CutLength(i), i); }

  std::optional<int> NextEar() {
    while (!candidates_.empty()) {
      const auto [length, i] = candidates_.top();
      candidates_.pop();
      const bool isOutdated = corners_[i].isCutOff || length != CutLength(i);
      if (isOutdated || !PointsOutwards(i)) continue;
      if (IsEmpty(Previous(i), corners_[i].position, Next(i))) return i;
    }
    return std::nullopt;
  }

  // Returns the reflex corners that are in the triangle's range of x (axis 0) or y (axis 1).
  std::span<const ReflexCorner> ReflexCornersWithin(Point a, Point b, Point c, int axis) const {
    const auto [low, high] = std::minmax({a[axis], b[axis], c[axis]});
    return {std::ranges::lower_bound(reflexCorners_[axis], low, {}, &ReflexCorner::coordinate),
            std::ranges::upper_bound(reflexCorners_[axis], high, {}, &ReflexCorner::coordinate)};
  }

  // Returns whether no other corner of the polygon lies inside the triangle. Corners that have already been
  // cut off don't count.
  bool IsEmpty(Point a, Point b, Point c) const {
    const auto isInside = [&](const ReflexCorner& reflex) {
      const Point point = corners_[reflex.corner].position;
      if (corners_[reflex.corner].isCutOff || point == a || point == b || point == c) return false;
      return TwiceArea(a, b, point) >= 0 && TwiceArea(b, c, point) >= 0 && TwiceArea(c, a, point) >= 0;
    };
    const auto byX = ReflexCornersWithin(a, b, c, 0), byY = ReflexCornersWithin(a, b, c, 1);
    return std::ranges::none_of(byX.size() < byY.size() ? byX : byY, isInside);
  }

  // Returns the corner whose removal changes the outline least. This is the fallback if no corner can be cut
  // off as a triangle, for example because the outline crosses itself. Cut() then removes the returned corner
  // without adding a triangle.
  int FlattestCorner() const {
    constexpr int kNone = -1;
    int flattest = kNone;
    double smallestTwiceArea = 0;
    for (int i = 0; i < std::ssize(corners_); ++i) {
      if (corners_[i].isCutOff) continue;
      const double twiceArea = std::abs(TwiceAreaOfTriangleAt(i));
      const bool isFlatter = flattest == kNone || twiceArea < smallestTwiceArea;
      if (!isFlatter) continue;
      flattest = i;
      smallestTwiceArea = twiceArea;
    }
    return flattest;
  }

  void Remove(int i) {
    Corner& corner = corners_[i];
    corner.isCutOff = true;
    corners_[corner.previous].next = corner.next;
    corners_[corner.next].previous = corner.previous;
    --remaining_;
    AddCandidate(corner.previous);
    AddCandidate(corner.next);
  }

  std::vector<Corner> corners_;
  std::array<std::vector<ReflexCorner>, 2> reflexCorners_;  // one list sorted by x, and one sorted by y
  std::priority_queue<Candidate, std::vector<Candidate>, std::greater<>> candidates_;
  int remaining_;
};

}  // namespace

std::vector<Triangle> Triangulate(std::span<const Engine::Vec2> outline) {
  return EarCutter(outline).Cut();
}

}  // namespace Vantorel::Modelling
