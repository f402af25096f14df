#pragma once

#include "scenes/Figure.h"
#include "scenes/Painting.h"

namespace ContentBuilder {

// Where a thing is.
struct Spot {
  vec3 centre{};
  float depth = 0;  // what is nearer than this hides it
  Point at;
  Size size;

  vec2 PixelOf(vec2 share) const { return vec2(at.x, at.y) + share * vec2(size.width, size.height); }
};

struct Placed {
  Figure figure;
  Spot spot;
};

// Spreads things over the ledges of a room: where they have room and support, and can be seen well enough.
class Arrangement {
 public:
  Arrangement(const Painting& painting, Dice& dice) : painting_(painting), dice_(dice) {}

  // False when there is no place left for it.
  bool Place(Figure figure);
  size_t Count() const { return placed_.size(); }
  std::vector<Placed> FromBackToFront() const;

 private:
  std::optional<Spot> Propose(const Figure& figure, const Ledge& ledge);
  bool CanStand(vec3 foot, vec2 size) const;
  bool CanHang(vec3 centre, vec2 size, const Ledge& wall) const;
  bool IsFree(vec3 from, vec3 way) const;
  float Appeal(const Figure& figure, const Spot& spot) const;
  float SeenShare(const Figure& figure, const Spot& spot, const Spot* newcomer) const;
  float Contrast(const Figure& figure, const Spot& spot) const;

  const Painting& painting_;
  Dice& dice_;
  std::vector<Placed> placed_;
};

}  // namespace ContentBuilder
