#include "scenes/HidingPlaces.h"

#include "scenes/ItemPicture.h"

namespace ContentBuilder {

namespace {

constexpr int attempts = 50'000;
constexpr int pixelsPerCell = 4, blurRadiusInCells = 5;
// The lowest contrast at which a part of the picture counts as full of details (PictureSurroundings::detail
// is 1). The contrast is the mean difference in brightness over a distance of two cells.
constexpr float contrastOfMostDetail = 0.16f;

// Returns the colours of a picture with one value for each cell, a small square of pixels.
Grid<vec3> ColoursAtLowResolution(const Picture& picture) {
  Grid<vec3> colours({levelPictureSize.width / pixelsPerCell, levelPictureSize.height / pixelsPerCell});
  colours.ForEach([&](int column, int row, vec3& colour) {
    colour = ColourOf(picture.At(column * pixelsPerCell, row * pixelsPerCell));
  });
  return colours;
}

// Finds the edge in a cell. In the result, x and y are the direction of the edge, multiplied by its contrast,
// and z is its contrast. Opposite directions are stored as the same vector (see WithDoubledAngle).
vec3 EdgeAxisAndContrastAt(const Grid<vec3>& colours, int column, int row) {
  const float brightnessStepUp =
      Luminance(colours.AtClamped(column, row - 1) - colours.AtClamped(column, row + 1));
  const float brightnessStepRight =
      Luminance(colours.AtClamped(column + 1, row) - colours.AtClamped(column - 1, row));
  // An edge runs at a right angle to the direction in which the brightness changes.
  const vec2 alongEdge(brightnessStepUp, brightnessStepRight);
  const float contrast = glm::length(alongEdge) + 1e-5f;
  return vec3(WithDoubledAngle(alongEdge) / contrast, contrast);
}

Grid<vec3> FindEdges(const Grid<vec3>& colours) {
  Grid<vec3> edges(colours.GetSize());
  edges.ForEach([&](int column, int row, vec3& edge) { edge = EdgeAxisAndContrastAt(colours, column, row); });
  return edges;
}

}  // namespace

HidingPlaces::HidingPlaces(const RoomPicture& roomPicture)
    : roomPicture_(roomPicture), placeFinder_(roomPicture.GetRoom(), roomPicture.GetRayTracer()) {
  constexpr char randomSeed[] = "terrain";
  RandomNumbers random(randomSeed);
  for (int i = 0; i < attempts; ++i) {
    if (const auto standingPlace = placeFinder_.FindPlaceForStandingObject(random)) {
      placesForStandingItems_.push_back(*standingPlace);
      if (const auto placeToLean = placeFinder_.FindPlaceForLeaningObject(*standingPlace))
        placesForLeaningItems_.push_back(*placeToLean);
    }
    if (const auto placeOnWall = placeFinder_.FindPlaceOnWall(random)) {
      placesForItemsClingingToWall_.push_back(*placeOnWall);
      if (placeFinder_.CanHoldNail(*placeOnWall)) placesForHangingItems_.push_back(*placeOnWall);
    }
  }

  const Grid<vec3> colours = ColoursAtLowResolution(roomPicture.GetPicture());
  blurredColours_ = colours.Blurred(blurRadiusInCells);
  blurredEdges_ = FindEdges(colours).Blurred(blurRadiusInCells);
}

PictureSurroundings HidingPlaces::DescribePictureAround(vec2 pixel) const {
  const vec2 cell = pixel / float{pixelsPerCell};
  const vec3 edgeAxisAndContrast = blurredEdges_.Sample(cell);
  const vec2 edgeAxis(edgeAxisAndContrast);
  const float contrast = edgeAxisAndContrast.z;
  return {.colour = blurredColours_.Sample(cell),
          .detail = std::min(1.f, contrast / contrastOfMostDetail),
          .axis = edgeAxis / (contrast + 0.01f)};
}

}  // namespace ContentBuilder
