#pragma once

#include "scenes/Difficulty.h"
#include "scenes/HiddenThing.h"
#include "scenes/HidingPlaces.h"

namespace ContentBuilder {

// The position of a hidden thing in the room and in the picture.
struct SpotInPicture {
  vec3 centre{};    // in the room, in metres
  float depth = 0;  // distance from the camera in metres; anything nearer covers the thing
  Point topLeft;    // in pixels
  Size size;        // in pixels

  vec2 Extent() const { return vec2(size.width, size.height); }
  vec2 PixelOf(vec2 fraction) const { return vec2(topLeft.x, topLeft.y) + fraction * Extent(); }
  vec2 Middle() const { return PixelOf(vec2(0.5f)); }
};

struct PlacedThing {
  HiddenThing hiddenThing;
  SpotInPicture spot;
};

// How visible a hidden thing should be.
struct VisibilityGoal {
  float wantedVisibleFraction;  // the best visible fraction of the thing
  float leastVisibleFraction;   // the smallest fraction that is allowed
  // The deviation from `wantedVisibleFraction` that still gets about half of the best rating.
  float tolerance;
  float leastDistanceToOtherThings;  // relative to the length of a usual thing
};

// Distributes the hidden things in the picture of a room. Each gets a place where it has enough space, is
// supported, and is as difficult to find as the difficulty demands.
class Arrangement {
 public:
  Arrangement(const HidingPlaces& hidingPlaces, const Difficulty& difficulty, RandomNumbers& random)
      : hidingPlaces_(hidingPlaces), difficulty_(difficulty), random_(random) {}

  // Returns false if there is no place left for the thing.
  bool Place(const DrawnThing& drawnThing);
  std::vector<PlacedThing> ThingsFromBackToFront() const;

 private:
  std::optional<PlacedThing> FindBestPlace(const DrawnThing& drawnThing) const;
  VisibilityGoal ChooseVisibilityGoal() const;

  HiddenThing PoseAtRandom(const DrawnThing& drawnThing) const;
  const std::vector<PlaceInRoom>& PlacesForPose(Pose pose) const;
  std::optional<SpotInPicture> ProjectIntoPicture(const HiddenThing& hiddenThing, const PlaceInRoom& place,
                                                  float wantedLengthPixels) const;
  std::optional<float> FindSuitableLengthPixels(const HiddenThing& hiddenThing, float pixelsPerMetre,
                                                float wantedLengthPixels) const;
  bool HasSpaceAround(const HiddenThing& hiddenThing, const PlaceInRoom& place,
                      const SpotInPicture& spot) const;
  bool IsNailAboveThingVisible(const SpotInPicture& hangingThing) const;
  float RateWithoutVisibility(const HiddenThing& hiddenThing, const SpotInPicture& spot, float wantedLength,
                              const VisibilityGoal& goal) const;
  float RateDistanceToOtherThings(const SpotInPicture& spot, float leastDistance) const;
  float RateSurroundingsForDifficulty(const HiddenThing& hiddenThing, const SpotInPicture& spot) const;
  float RateVisibility(const HiddenThing& hiddenThing, const SpotInPicture& spot,
                       const VisibilityGoal& goal) const;
  // `thingToAdd` is the spot of another thing that will be placed and may cover this one, or null.
  float VisibleFraction(const HiddenThing& hiddenThing, const SpotInPicture& spot,
                        const SpotInPicture* thingToAdd) const;

  const HidingPlaces& hidingPlaces_;
  Difficulty difficulty_;
  RandomNumbers& random_;
  std::vector<PlacedThing> placed_;
  int partlyCoveredThings_ = 0;  // how many of placed_ were partly covered when they were placed
};

}  // namespace ContentBuilder
