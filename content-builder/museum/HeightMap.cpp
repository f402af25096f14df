#include "museum/HeightMap.h"

#include "museum/Vectors.h"

namespace ContentBuilder {

namespace {

constexpr float cellMetres = 0.1f, heightStepMetres = 0.05f;
constexpr float reachOfStandingCharacter = 1.4f;  // in metres
// Each height is written as one character: '0' plus the number of steps. The character after the highest one
// would be a backslash, which JSON has to escape.
constexpr int mostHeightSteps = 43;

// Calls visit(point) for points that are distributed evenly over a face, at most half a cell apart.
void VisitEvenlySpacedPoints(const Face& face, auto visit) {
  constexpr float largestDistance = cellMetres / 2;
  const vec3 corner = face.corners[0].position, firstSide = face.corners[1].position - corner,
             secondSide = face.corners[2].position - corner, thirdSide = secondSide - firstSide;
  const float longestSide =
      std::max({glm::length(firstSide), glm::length(secondSide), glm::length(thirdSide)});
  const int stepsPerSide = 1 + static_cast<int>(longestSide / largestDistance);
  for (int stepsAlongFirstSide = 0; stepsAlongFirstSide <= stepsPerSide; ++stepsAlongFirstSide) {
    const int stepsToThirdSide = stepsPerSide - stepsAlongFirstSide;
    for (int stepsAlongSecondSide = 0; stepsAlongSecondSide <= stepsToThirdSide; ++stepsAlongSecondSide)
      visit(corner + (firstSide * static_cast<float>(stepsAlongFirstSide) +
                      secondSide * static_cast<float>(stepsAlongSecondSide)) /
                         static_cast<float>(stepsPerSide));
  }
}

// Returns how many metres a point of a model is to the east and to the north of the model's origin. The sign
// of z changes, because z points to the south in models.
vec2 FloorPositionInGame(vec3 pointOfModel) {
  return {pointOfModel.x, -pointOfModel.z};
}

char EncodeHeight(float metres) {
  const int steps = std::clamp(static_cast<int>(std::round(metres / heightStepMetres)), 0, mostHeightSteps);
  return static_cast<char>('0' + steps);
}

// Parts of a model above this height are left out of the height map.
float HighestPointCharactersTouch(float bottomOfModel, float topOfModel) {
  constexpr float lowestBottomOfHangingModel = reachOfStandingCharacter / 2;
  const bool hangsOnWall = bottomOfModel >= lowestBottomOfHangingModel;
  return hangsOnWall ? topOfModel : reachOfStandingCharacter;
}

}  // namespace

Json MakeHeightMapForPlacingHands(std::span<const Face> facesOfModel) {
  const auto [low, high] = BoundsOf(facesOfModel);
  const float highestPointCharactersTouch = HighestPointCharactersTouch(low.y, high.y);
  const float westEnd = low.x, southEnd = high.z;
  const vec2 southWestCorner = FloorPositionInGame(vec3(westEnd, 0, southEnd));
  const vec2 sizeOnFloor(high.x - low.x, high.z - low.z);
  const glm::ivec2 cellCount = glm::ivec2(sizeOnFloor / cellMetres) + 1;
  std::string heights(static_cast<size_t>(cellCount.x) * cellCount.y, '0');
  const auto raiseCellToPoint = [&](vec3 point) {
    if (point.y > highestPointCharactersTouch) return;
    const vec2 metresFromCorner = FloorPositionInGame(point) - southWestCorner;
    const glm::ivec2 cell =
        glm::clamp(glm::ivec2(metresFromCorner / cellMetres), glm::ivec2(0), cellCount - 1);
    char& cellHeight = heights[static_cast<size_t>(cell.y) * cellCount.x + cell.x];
    cellHeight = std::max(cellHeight, EncodeHeight(point.y));
  };
  for (const Face& face : facesOfModel) VisitEvenlySpacedPoints(face, raiseCellToPoint);
  return {{"Corner", ToJson(southWestCorner)}, {"Width", cellCount.x}, {"Heights", heights}};
}

}  // namespace ContentBuilder
