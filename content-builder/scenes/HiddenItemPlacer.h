#pragma once

#include "scenes/Difficulty.h"
#include "scenes/HiddenItem.h"
#include "scenes/HidingPlaces.h"

namespace ContentBuilder {

// A surface covers an item only if it is at least this many metres in front of the item. ItemBounds::depth is
// already reduced by this distance.
constexpr float metresFromBoundsToItem = 0.04f;

// The position and the size of a hidden item in the room and in the picture.
struct ItemBounds {
  vec3 centreInRoom{};  // in metres
  float depth = 0;      // distance from the camera in metres; anything nearer covers the item
  Point topLeft;        // in pixels
  Size size;            // in pixels

  float DistanceFromCameraToUprightItem() const { return depth + metresFromBoundsToItem; }
  vec2 SizeInPixels() const { return vec2(size.width, size.height); }
  vec2 PixelOf(vec2 fractionFromTopLeft) const {
    return vec2(topLeft.x, topLeft.y) + fractionFromTopLeft * SizeInPixels();
  }
  vec2 Middle() const { return PixelOf(vec2(0.5f)); }
};

struct PlacedHiddenItem {
  HiddenItem hiddenItem;
  ItemBounds bounds;
};

// The wanted visibility of a hidden item.
struct VisibilityGoal {
  float wantedVisibleFraction;  // the fraction of the item that should be visible
  float leastVisibleFraction;   // the smallest visible fraction that is allowed
  // The deviation from `wantedVisibleFraction` that still gets about half of the best rating.
  float tolerance;
  float leastDistanceToOtherItems;  // relative to the length of a usual item
};

// Distributes the hidden items in the picture of a room. Each gets a place where it has enough space, is
// supported, and is as difficult to find as the difficulty demands.
class HiddenItemPlacer {
 public:
  HiddenItemPlacer(const HidingPlaces& hidingPlaces, const Difficulty& difficulty, RandomNumbers& random)
      : hidingPlaces_(hidingPlaces), difficulty_(difficulty), random_(random) {}

  // Returns false if it finds no suitable place for the item.
  bool Place(const ItemPicture& itemPicture);
  std::vector<PlacedHiddenItem> ItemsFromBackToFront() const;

 private:
  std::optional<PlacedHiddenItem> FindBestPlace(const ItemPicture& itemPicture) const;
  VisibilityGoal ChooseGoalForNextItem() const;
  VisibilityGoal ChooseGoalForPartlyCoveredItem() const;
  VisibilityGoal ChooseGoalByDifficulty() const;

  HiddenItem MakeRandomlyPosedItem(const ItemPicture& itemPicture) const;
  const std::vector<PlaceInRoom>& PlacesForPose(Pose pose) const;
  std::optional<ItemBounds> ProjectIntoPicture(const HiddenItem& hiddenItem, const PlaceInRoom& place,
                                               float wantedLengthPixels) const;
  std::optional<float> FindSuitableLengthPixels(const HiddenItem& hiddenItem, float pixelsPerMetre,
                                                float wantedLengthPixels) const;
  bool HasSpaceAround(const HiddenItem& hiddenItem, const PlaceInRoom& place, const ItemBounds& bounds) const;
  bool IsNailAboveItemVisible(const ItemBounds& hangingItem) const;
  float RateWithoutVisibility(const HiddenItem& hiddenItem, const ItemBounds& bounds, float wantedLength,
                              const VisibilityGoal& goal) const;
  float RateDistanceToOtherItems(const ItemBounds& bounds, float leastDistance) const;
  float RateHowWellBackgroundFitsDifficulty(const HiddenItem& hiddenItem, const ItemBounds& bounds) const;
  float RateVisibility(const HiddenItem& hiddenItem, const ItemBounds& bounds,
                       const VisibilityGoal& goal) const;
  // Returns which fraction of an item is visible in the picture. `itemToAdd` can contain the bounds of
  // another item, which isn't placed yet. The result is then the fraction that would still be visible with
  // this other item in the picture.
  float VisibleFraction(const HiddenItem& hiddenItem, const ItemBounds& bounds,
                        const ItemBounds* itemToAdd = nullptr) const;

  const HidingPlaces& hidingPlaces_;
  Difficulty difficulty_;
  RandomNumbers& random_;
  std::vector<PlacedHiddenItem> placed_;
  int partlyCoveredItems_ = 0;  // how many of placed_ were partly covered when they were placed
};

}  // namespace ContentBuilder
