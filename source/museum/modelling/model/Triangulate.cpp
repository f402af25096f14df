#include "museum/modelling/model/Triangulate.h"

#include <queue>

namespace Vantorel::Modelling {
namespace {

using Point = glm::dvec2;

// Returns twice the triangle's area. The result is negative if the corners are in clockwise order.
double Turn(Point a, Point b, Point c) {
  return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x);
}

// Splits a polygon into triangles by cutting off one corner after the other ("ear clipping"). It always takes
// the corner with the shortest cut. This keeps the triangles of a band, such as a rising handrail, inside the
// band. It also keeps the search for points inside a triangle short.
class EarCutter {
 public:
  explicit EarCutter(std::span<const Engine::Vec2> ring) : left_(static_cast<int>(ring.size())) {
    double area = 0;
    for (int i = 1; i + 1 < left_; ++i) area += Turn(ring[0], ring[i], ring[i + 1]);
    const int step = area < 0 ? left_ - 1 : 1;
    for (int i = 0; i < left_; ++i)
      corners_.push_back({ring[i], (i + left_ - step) % left_, (i + step) % left_});
    for (int i = 0; i < left_; ++i) {
      Offer(i);
      if (TurnAt(i) > 0) continue;
      for (const int axis : {0, 1}) dents_[axis].push_back({corners_[i].place[axis], i});
    }
    for (auto& dents : dents_) std::ranges::sort(dents, {}, &Dent::along);
  }

  std::vector<Triangle> Cut() {
    std::vector<Triangle> triangles;
    while (left_ >= 3) {
      const std::optional<int> ear = NextEar();
      if (ear) triangles.push_back({corners_[*ear].before, *ear, corners_[*ear].after});
      Remove(ear ? *ear : Flattest());
    }
    return triangles;
  }

 private:
  struct Corner {
    Point place;
    int before, after;
    bool isCut = false;
  };
  // A corner that doesn't point outwards. Only such corners can lie inside a triangle that is to be cut off.
  struct Dent {
    double along;
    int corner;
  };
  using Candidate = std::pair<double, int>;  // the length of the cut, and the index of the corner

  Point Before(int i) const { return corners_[corners_[i].before].place; }
  Point After(int i) const { return corners_[corners_[i].after].place; }
  double TurnAt(int i) const { return Turn(Before(i), corners_[i].place, After(i)); }
  double CutLength(int i) const { return glm::distance(Before(i), After(i)); }
  void Offer(int i) { candidates_.emplace(CutLength(i), i); }

  std::optional<int> NextEar() {
    while (!candidates_.empty()) {
      const auto [length, i] = candidates_.top();
      candidates_.pop();
      const bool isOutdated = corners_[i].isCut || length != CutLength(i);
      if (!isOutdated && TurnAt(i) > 0 && IsEmpty(Before(i), corners_[i].place, After(i))) return i;
    }
    return std::nullopt;
  }

  std::span<const Dent> DentsBeside(Point a, Point b, Point c, int axis) const {
    const auto [least, most] = std::minmax({a[axis], b[axis], c[axis]});
    return {std::ranges::lower_bound(dents_[axis], least, {}, &Dent::along),
            std::ranges::upper_bound(dents_[axis], most, {}, &Dent::along)};
  }

  bool IsEmpty(Point a, Point b, Point c) const {
    const auto byX = DentsBeside(a, b, c, 0), byY = DentsBeside(a, b, c, 1);
    return std::ranges::none_of(byX.size() < byY.size() ? byX : byY, [&](const Dent& dent) {
      const Point p = corners_[dent.corner].place;
      return !corners_[dent.corner].isCut && p != a && p != b && p != c && Turn(a, b, p) >= 0 &&
             Turn(b, c, p) >= 0 && Turn(c, a, p) >= 0;
    });
  }

  // Returns the corner whose removal changes the outline least. It is used if an invalid outline has no
  // corner that can be cut off properly.
  int Flattest() const {
    int flattest = -1;
    for (int i = 0; i < std::ssize(corners_); ++i) {
      if (!corners_[i].isCut && (flattest < 0 || std::abs(TurnAt(i)) < std::abs(TurnAt(flattest))))
        flattest = i;
    }
    return flattest;
  }

  void Remove(int i) {
    Corner& corner = corners_[i];
    corner.isCut = true;
    corners_[corner.before].after = corner.after;
    corners_[corner.after].before = corner.before;
    --left_;
    Offer(corner.before);
    Offer(corner.after);
  }

  std::vector<Corner> corners_;
  std::array<std::vector<Dent>, 2> dents_;  // one list sorted by x, and one sorted by y
  std::priority_queue<Candidate, std::vector<Candidate>, std::greater<>> candidates_;
  int left_;
};

}  // namespace

std::vector<Triangle> Triangulate(std::span<const Engine::Vec2> ring) {
  return EarCutter(ring).Cut();
}

}  // namespace Vantorel::Modelling
