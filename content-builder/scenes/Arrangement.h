#pragma once

#include "scenes/Difficulty.h"
#include "scenes/Figure.h"
#include "scenes/Terrain.h"

namespace ContentBuilder {

// Where a thing is.
struct Spot {
  vec3 centre{};
  float depth = 0;  // what is nearer than this hides it
  Point at;
  Size size;

  vec2 Extent() const { return vec2(size.width, size.height); }
  vec2 PixelOf(vec2 share) const { return vec2(at.x, at.y) + share * Extent(); }
  vec2 Middle() const { return PixelOf(vec2(0.5f)); }
};

struct Placed {
  Figure figure;
  Spot spot;
};

// Spreads things over a room, where they have room and support and are as well hidden as is asked for.
class Arrangement {
 public:
  Arrangement(const Terrain& terrain, const Difficulty& difficulty, Dice& dice)
      : terrain_(terrain), difficulty_(difficulty), dice_(dice) {}

  // False when there is no place left for it.
  bool Place(const Artwork& artwork);
  std::vector<Placed> FromBackToFront() const;

 private:
  // How much of a thing is to be seen, and how exactly.
  struct Showing {
    float wanted, least, tolerance;
  };

  Figure AnyFigure(const Artwork& artwork) const;
  const std::vector<Site>& SitesFor(const Figure& figure) const;
  std::optional<Spot> Propose(const Figure& figure, const Site& site, float wantedLength) const;
  bool Fits(const Figure& figure, const Site& site, const Spot& spot) const;
  bool ShowsNail(const Spot& spot) const;
  float Roominess(const Spot& spot, float leastApart) const;
  float Disguise(const Figure& figure, const Spot& spot) const;
  float Shelter(const Figure& figure, const Spot& spot, const Showing& showing) const;
  float SeenShare(const Figure& figure, const Spot& spot, const Spot* newcomer) const;

  const Terrain& terrain_;
  Difficulty difficulty_;
  Dice& dice_;
  std::vector<Placed> placed_;
  int covered_ = 0;  // of these, when they were placed
};

}  // namespace ContentBuilder
