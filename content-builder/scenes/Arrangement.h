#pragma once

#include "scenes/Difficulty.h"
#include "scenes/HidingPlaces.h"
#include "scenes/PosedThing.h"

namespace ContentBuilder {

// The position of a hidden thing in the room and in the picture.
struct Spot {
  vec3 centre{};
  float depth = 0;  // distance from the camera; anything nearer covers the thing
  Point at;
  Size size;

  vec2 Extent() const { return vec2(size.width, size.height); }
  vec2 PixelOf(vec2 fraction) const { return vec2(at.x, at.y) + fraction * Extent(); }
  vec2 Middle() const { return PixelOf(vec2(0.5f)); }
};

struct PlacedThing {
  PosedThing posedThing;
  Spot spot;
};

// Distributes the hidden things in the picture of a room. Each gets a place where it has enough space, is
// supported, and is as difficult to find as the difficulty demands.
class Arrangement {
 public:
  Arrangement(const HidingPlaces& hidingPlaces, const Difficulty& difficulty, Dice& dice)
      : hidingPlaces_(hidingPlaces), difficulty_(difficulty), dice_(dice) {}

  // Returns false if there is no place left for the thing.
  bool Place(const Artwork& artwork);
  std::vector<PlacedThing> FromBackToFront() const;

 private:
  // How visible a thing should be.
  struct VisibilityGoal {
    float wanted;         // the best visible fraction of the thing
    float least;          // the smallest fraction that is allowed
    float tolerance;      // the deviation from `wanted` that still gets a third of the best rating
    float leastDistance;  // from other hidden things, relative to the length of a usual thing
  };

  VisibilityGoal ChooseVisibilityGoal() const;

  PosedThing PoseAtRandom(const Artwork& artwork) const;
  const std::vector<Site>& SitesForPose(const PosedThing& posedThing) const;
  std::optional<Spot> ProposeSpot(const PosedThing& posedThing, const Site& site, float wantedLength) const;
  std::optional<float> FindSuitableLength(const PosedThing& posedThing, float pixelsPerMetre,
                                          float wantedLength) const;
  bool HasSpaceFor(const PosedThing& posedThing, const Site& site, const Spot& spot) const;
  bool IsNailVisible(const Spot& spot) const;
  float RateDistance(const Spot& spot, float leastDistance) const;
  float RateSurroundings(const PosedThing& posedThing, const Spot& spot) const;
  float RateVisibility(const PosedThing& posedThing, const Spot& spot, const VisibilityGoal& goal) const;
  float VisibleFraction(const PosedThing& posedThing, const Spot& spot, const Spot* candidate) const;

  const HidingPlaces& hidingPlaces_;
  Difficulty difficulty_;
  Dice& dice_;
  std::vector<PlacedThing> placed_;
  int coveredThings_ = 0;  // how many of placed_ were partly covered when they were placed
};

}  // namespace ContentBuilder
