#pragma once

#include "scenes/PlaceFinder.h"
#include "scenes/RoomPicture.h"

namespace ContentBuilder {

// The appearance of a room's picture around a pixel.
struct PictureSurroundings {
  vec3 colour{};
  float detail = 0;  // how many details there are, from 0 on a plain wall to 1 among dense leaves
  // The main direction of edges and textures, such as planks. Opposite directions are stored as the same
  // vector (see WithDoubledAngle).
  vec2 axis{};
};

// The places in the picture of a room where items can be hidden, and how the picture looks there.
class HidingPlaces {
 public:
  explicit HidingPlaces(const RoomPicture& roomPicture);

  const RoomPicture& GetRoomPicture() const { return roomPicture_; }
  const PlaceFinder& GetPlaceFinder() const { return placeFinder_; }
  const std::vector<PlaceInRoom>& PlacesForStandingItems() const { return placesForStandingItems_; }
  const std::vector<PlaceInRoom>& PlacesForItemsClingingToWall() const {
    return placesForItemsClingingToWall_;
  }
  const std::vector<PlaceInRoom>& PlacesForHangingItems() const { return placesForHangingItems_; }
  // Places where an item can stand and lean on the surface behind it.
  const std::vector<PlaceInRoom>& PlacesForLeaningItems() const { return placesForLeaningItems_; }
  PictureSurroundings DescribePictureAround(vec2 pixel) const;

 private:
  const RoomPicture& roomPicture_;
  PlaceFinder placeFinder_;
  std::vector<PlaceInRoom> placesForStandingItems_, placesForLeaningItems_, placesForItemsClingingToWall_,
      placesForHangingItems_;
  // The colours and the edges of the room's picture, blurred and at a lower resolution. In blurredEdges_, z
  // is the contrast of the edges, and x and y tell their direction. Opposite directions have the same x and y
  // (see WithDoubledAngle).
  Grid<vec3> blurredColours_, blurredEdges_;
};

}  // namespace ContentBuilder
