#pragma once

#include "scenes/Dice.h"
#include "scenes/RayTracer.h"

namespace ContentBuilder {

enum class Ground { Floor, Top, Wall };

// A place where something might stand or hang.
struct Site {
  Ground ground = Ground::Top;
  vec3 point{}, normal{0, 1, 0};
};

// Finds places in a room where things can stand or hang, evenly distributed over its picture, and checks
// whether a thing fits there.
class PlaceFinder {
 public:
  PlaceFinder(const Room& room, const RayTracer& tracer) : room_(room), tracer_(tracer) {}

  // These functions check one random point of the picture. They return nullopt if nothing can stand or hang
  // there.
  std::optional<Site> FindSupport(Dice& dice) const;
  std::optional<Site> FindWall(Dice& dice) const;

  // Searches behind a support for an upright surface on which a thing can lean. Returns the place directly in
  // front of it, or nullopt if there is none.
  std::optional<Site> FindLeaningPlace(const Site& support) const;

  // Returns whether a thing of this width, height and depth can stand here. `foot` is the middle of its lower
  // side.
  bool CanStand(vec3 foot, vec3 size) const;
  // Returns whether a thing of this width and height can stand here and lean on the surface behind it.
  bool CanLean(vec3 foot, vec2 size) const;
  // Returns whether this is a good place for a nail: on a wall that continues above the furniture, and
  // neither too low nor too far away.
  bool CanHoldNail(const Site& wall) const;
  // Returns whether a thing of this width and height can hang here. `wall` is the middle of the thing.
  bool CanHang(const Site& wall, vec2 size) const;

 private:
  vec3 RandomViewRay(Dice& dice) const;
  bool CanCarryThings(const std::optional<Hit>& hit) const;
  bool IsFree(vec3 from, vec3 offset) const;
  // Returns whether there is a level surface at this point on which things can stand.
  bool IsLevel(vec3 point) const;
  // Returns whether there are flames directly behind this point.
  bool IsInFrontOfFire(vec3 point) const;

  const Room& room_;
  const RayTracer& tracer_;
};

}  // namespace ContentBuilder
