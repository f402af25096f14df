#pragma once

#include "scenes/Dice.h"
#include "scenes/Tracer.h"

namespace ContentBuilder {

enum class Ground { Floor, Top, Wall };

// A point on which something might stand or hang.
struct Site {
  Ground ground = Ground::Top;
  vec3 point{}, normal{0, 1, 0};
};

// Finds the places of a room that can carry something, evenly over its picture, and tells what fits there.
class Surveyor {
 public:
  Surveyor(const Room& room, const Tracer& tracer) : room_(room), tracer_(tracer) {}

  // Each of these is one try, which may find nothing.
  std::optional<Site> FindSupport(Dice& dice) const;
  std::optional<Site> FindWall(Dice& dice) const;

  // The place on the same ground right before something upright, if there is any behind a support.
  std::optional<Site> FindRest(const Site& support) const;

  // For something of a width, height and depth, by the middle of its foot.
  bool CanStand(vec3 foot, vec3 size) const;
  // For something that stands on a rest and leans on what is behind it.
  bool CanLean(vec3 foot, vec2 size) const;
  // True of a wall of the room, which goes on above the furniture, and at a height where one hangs something.
  bool TakesNail(const Site& wall) const;
  // For something of a width and height, by its middle.
  bool CanHang(const Site& wall, vec2 size) const;

 private:
  vec3 AnyGlance(Dice& dice) const;
  bool Carries(const std::optional<Hit>& hit) const;
  bool IsFree(vec3 from, vec3 way) const;
  // Whether something carries just there.
  bool IsLevel(vec3 point) const;
  // Whether flames are right behind it.
  bool IsAtFire(vec3 point) const;

  const Room& room_;
  const Tracer& tracer_;
};

}  // namespace ContentBuilder
