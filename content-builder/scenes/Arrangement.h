#pragma once

#include "scenes/Difficulty.h"
#include "scenes/Figure.h"
#include "scenes/Terrain.h"

namespace ContentBuilder {

// The position of a hidden thing in the room and in the picture.
struct Spot {
  vec3 centre{};
  float depth = 0;  // distance from the camera; anything nearer covers the thing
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

// Distributes the hidden things in the picture of a room. Each gets a place where it has enough space, is
// supported, and is as difficult to find as the difficulty demands.
class Arrangement {
 public:
  Arrangement(const Terrain& terrain, const Difficulty& difficulty, Dice& dice)
      : terrain_(terrain), difficulty_(difficulty), dice_(dice) {}

  // Returns false if there is no place left for the thing.
  bool Place(const Artwork& artwork);
  std::vector<Placed> FromBackToFront() const;

 private:
  // The fraction of a thing that should be visible, the smallest fraction that is allowed, and the deviation
  // that still gets a good rating.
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
  int covered_ = 0;  // how many of placed_ were partly covered when they were placed
};

}  // namespace ContentBuilder
