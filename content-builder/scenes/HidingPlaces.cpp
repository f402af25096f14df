#include "scenes/HidingPlaces.h"

#include "scenes/Artwork.h"

namespace ContentBuilder {

namespace {

constexpr int attempts = 50'000;
constexpr int pixelsPerCell = 4, cellsAround = 5;
// Mean brightness difference across two cells that counts as the highest amount of detail.
constexpr float mostDetail = 0.16f;

}  // namespace

HidingPlaces::HidingPlaces(const Painting& painting)
    : painting_(painting), placeFinder_(painting.GetRoom(), painting.GetTracer()) {
  Dice dice("terrain");
  for (int i = 0; i < attempts; ++i) {
    if (const auto site = placeFinder_.FindSupport(dice)) {
      supports_.push_back(*site);
      if (const auto rest = placeFinder_.FindLeaningPlace(*site)) leaningPlaces_.push_back(*rest);
    }
    if (const auto site = placeFinder_.FindWall(dice)) {
      walls_.push_back(*site);
      if (placeFinder_.CanHoldNail(*site)) nailPlaces_.push_back(*site);
    }
  }

  Grid<vec3> colours({levelPictureSize.width / pixelsPerCell, levelPictureSize.height / pixelsPerCell});
  colours.ForEach([&](int x, int y, vec3& colour) {
    colour = ColourOf(painting.GetPicture().At(x * pixelsPerCell, y * pixelsPerCell));
  });
  Grid<vec3> lines(colours.GetSize());
  lines.ForEach([&](int x, int y, vec3& line) {
    const vec2 along(Luminance(colours.Nearest(x, y - 1) - colours.Nearest(x, y + 1)),
                     Luminance(colours.Nearest(x + 1, y) - colours.Nearest(x - 1, y)));
    const float strength = glm::length(along) + 1e-5f;
    line = vec3(AxisOf(along) / strength, strength);
  });
  colours_ = colours.Blurred(cellsAround);
  lines_ = lines.Blurred(cellsAround);
}

HidingPlaces::Surroundings HidingPlaces::SurroundingsAt(vec2 pixel) const {
  const vec2 cell = pixel / float{pixelsPerCell};
  const vec3 lines = lines_.Sample(cell);
  return {colours_.Sample(cell), std::min(1.f, lines.z / mostDetail), vec2(lines) / (lines.z + 0.01f)};
}

}  // namespace ContentBuilder
