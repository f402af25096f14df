#include "story/CameraShot.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using namespace Engine;
using Vantorel::Museum::kViewAxis;
using Vantorel::Museum::kViewRight;
using Vantorel::Museum::ScreenOffset;

namespace {

constexpr Vec3 kFeetToHead{0, 2, 0};
// Size of a character on the screen: from the feet to each side, and upwards.
constexpr Vec2 kBody{0.35f, 1.85f};

std::array<Vec2, 4> CornersOfCharacterOnScreen(Vec3 characterPosition, Vec2 bodySize = kBody) {
  const Vec2 feet = ScreenOffset(characterPosition);
  return {feet - Vec2(bodySize.x, 0), feet + Vec2(bodySize.x, 0), feet + Vec2(-bodySize.x, bodySize.y),
          feet + bodySize};
}

// Returns the lower left and the upper right corner of the area that contains these points on the screen.
std::pair<Vec2, Vec2> ScreenBounds(const auto& points) {
  Vec2 lowerLeft = ScreenOffset(*std::begin(points)), upperRight = lowerLeft;
  for (const Vec3 point : points) {
    lowerLeft = glm::min(lowerLeft, ScreenOffset(point));
    upperRight = glm::max(upperRight, ScreenOffset(point));
  }
  return {lowerLeft, upperRight};
}

std::vector<Vec3> FeetAndHeads(const std::vector<Vec3>& characterPositions) {
  std::vector<Vec3> points = characterPositions;
  for (const Vec3 feet : characterPositions) points.push_back(feet + kFeetToHead);
  return points;
}

// Returns points that are evenly spread over the three sides of a cube that face the camera. The cube has the
// size 1, and its lower corner is at (0, 0, 0).
std::vector<Vec3> PointsOnUnitCubeSidesFacingIsometricCamera() {
  constexpr int kIntervals = 6;
  std::vector<Vec3> points;
  for (int column = 0; column <= kIntervals; ++column) {
    for (int row = 0; row <= kIntervals; ++row) {
      const float u = static_cast<float>(column) / kIntervals, v = static_cast<float>(row) / kIntervals;
      const Vec3 onLeftSide(0, u, v), onTop(u, 1, v), onRightSide(u, v, 0);
      points.insert(points.end(), {onLeftSide, onTop, onRightSide});
    }
  }
  return points;
}

// Tests points on the three sides of the box that face the camera. Returns the fraction of these points for
// which the condition is true.
float FractionOfFrontSides(const Box& box, const auto& isTrueForPoint) {
  static const std::vector<Vec3> pointsOnUnitCube = PointsOnUnitCubeSidesFacingIsometricCamera();
  const auto countedPoints = std::ranges::count_if(
      pointsOnUnitCube, [&](Vec3 point) { return isTrueForPoint(box.min + point * box.Size()); });
  return static_cast<float>(countedPoints) / static_cast<float>(pointsOnUnitCube.size());
}

constexpr float kInfinity = std::numeric_limits<float>::infinity();

// A small change to a camera position.
struct CameraAdjustment {
  float enlargement;  // of the view
  Vec2 shift;
};

struct AdjustmentSteps {
  int enlargementSteps;  // number of larger views to try
  int shiftSteps;        // number of positions to try in each direction: left, right, up and down
  float stepSize;
};

// Returns all combinations of enlargements and shifts. The best of them is then used for the camera.
std::vector<CameraAdjustment> AdjustmentsToTry(const AdjustmentSteps& steps) {
  std::vector<CameraAdjustment> adjustments;
  for (int enlargement = 0; enlargement <= steps.enlargementSteps; ++enlargement) {
    for (int x = -steps.shiftSteps; x <= steps.shiftSteps; ++x) {
      for (int y = -steps.shiftSteps; y <= steps.shiftSteps; ++y)
        adjustments.push_back(
            {steps.stepSize * static_cast<float>(enlargement), steps.stepSize * Vec2(x, y)});
    }
  }
  return adjustments;
}

// Returns the middle of the characters, or that of the object if there are none.
Vec2 MiddleOnScreen(const CameraSubject& subject) {
  const auto [lowerLeft, upperRight] = subject.characterPositions.empty()
                                           ? ScreenBounds(subject.objectToShow->Corners())
                                           : ScreenBounds(FeetAndHeads(subject.characterPositions));
  return (lowerLeft + upperRight) / 2.f;
}

// The search for the best camera position rates each position. These factors tell how much a property of the
// position changes its rating.
struct RatingWeights {
  float costOfZoomingOut, worthOfVisibleObject, costOfDistanceFromMiddle;
  float allowedFractionOutsideRooms = 0.15f;
  float costOfCutOffCharacter = 0.5f;
};

// RatingWeights::worthOfVisibleObject is multiplied by this factor if the player has already seen the object.
// It is then less important that the camera shows the whole object.
constexpr float kRelativeWorthOfSeenObject =
    CameraSubject::kMinVisibleFractionOfKnownObject / CameraSubject::kMinVisibleFractionOfNewObject;

// Characters should be near the middle of the view, so that they are between the portraits of the speakers,
// which are at the left and right edge of the screen. An object alone may be further away from the middle,
// above the portraits.
RatingWeights WeightsFor(const CameraSubject& subject) {
  RatingWeights weights{
      .costOfZoomingOut = 0.55f, .worthOfVisibleObject = 4, .costOfDistanceFromMiddle = 0.7f};
  if (subject.AreFacesMostImportant()) {
    weights = {.costOfZoomingOut = 3.5f, .worthOfVisibleObject = 1, .costOfDistanceFromMiddle = 1.5f};
  } else if (!subject.characterPositions.empty()) {
    weights = {.costOfZoomingOut = 1.8f, .worthOfVisibleObject = 2, .costOfDistanceFromMiddle = 1.5f};
  } else if (subject.overlay == UiOverlay::FurnitureMenu) {
    weights = {.costOfZoomingOut = 0.9f,
               .worthOfVisibleObject = 4,
               .costOfDistanceFromMiddle = 0.7f,
               .allowedFractionOutsideRooms = 0.05f,
               .costOfCutOffCharacter = 1.3f};
  }
  if (subject.hasPlayerSeenObject) weights.worthOfVisibleObject *= kRelativeWorthOfSeenObject;
  return weights;
}

float CostOfCoveredOutline(const CameraSubject& subject) {
  constexpr float kChoice = 12, kNewObject = 9, kKnownObject = 5, kSurroundings = 3;
  if (subject.overlay == UiOverlay::FurnitureMenu) return kChoice;
  if (subject.DoCharactersDiscussNewObject()) return kNewObject;
  return subject.objectToShow ? kKnownObject : kSurroundings;
}

float LargestSizeFor(const CameraSubject& subject) {
  constexpr float kLargestSizeForObject = 8.8f, kLargestSizeForChoice = 5.2f;
  // If characters look at a large object, the camera stays near enough to recognise them.
  if (!subject.characterPositions.empty()) return CameraShot::kLargestSizeForDistantCharacters;
  return subject.overlay == UiOverlay::FurnitureMenu ? kLargestSizeForChoice : kLargestSizeForObject;
}

// Returns by how much the rating of a shot is lower because it doesn't show the whole object.
float CostOfHiddenPartOfObject(const CameraShot& shot, const CameraSubject& subject,
                               float worthOfVisibleObject) {
  constexpr float kCostOfMissingFraction = 4;
  // While the player chooses the design of an object, the object's picture on the screen (`objectOutline`)
  // has to be visible. RateIfBetter checks that. The 3D bounding box doesn't matter then, because much of it
  // is empty.
  const bool isPictureEnough = subject.overlay == UiOverlay::FurnitureMenu && subject.objectOutline;
  const bool mustShowBox = subject.objectToShow && !isPictureEnough;
  const float visibleFraction =
      mustShowBox ? shot.VisibleFraction(*subject.objectToShow, subject.overlay) : 1;
  return worthOfVisibleObject * (1 - visibleFraction) +
         kCostOfMissingFraction * std::max(subject.WantedVisibleFraction() - visibleFraction, 0.f);
}

bool ShowsEnoughOfObject(const CameraShot& shot, const CameraSubject& subject) {
  constexpr float kLargestCoveredFraction = 0.04f;
  const bool mustShowWholeObject = subject.DoCharactersDiscussNewObject() && subject.objectOutline;
  if (mustShowWholeObject &&
      shot.CoveredFractionOfObject(*subject.objectOutline, subject.overlay) >= kLargestCoveredFraction)
    return false;
  return !subject.objectToShow ||
         shot.VisibleFraction(*subject.objectToShow) >= subject.WantedVisibleFraction();
}

// Converts a result of ScreenOffset() back to a position in the museum. Many positions have the same offset,
// because they lie on one line of sight. This returns one of them.
Vec3 PointInMuseum(Vec2 screenOffset) {
  return screenOffset.x * kViewRight + screenOffset.y / ScreenOffset(kUp).y * kUp;
}

// The points at which CoveredFractionOfObject tests whether an object is visible.
constexpr int kTestPointsPerRow = 8, kTestRows = 8;
using TestPoints = std::array<Vec2, kTestPointsPerRow * kTestRows>;

// CoveredFractionOfObject tests at several rows of points how much of an object is covered on the screen.
// This function returns the position of a row during a dialogue: how far it is below the highest row, as a
// fraction of the object's height. `relativeRow` is 0 for the highest row and 1 for the lowest. The rows are
// closer together near the top, because the text of the dialogue may cover the object's lower end.
float DistanceOfRowFromTopInDialogue(float relativeRow) {
  constexpr float kHeightAboveText = 0.6f;
  return kHeightAboveText * relativeRow * relativeRow;
}

// CoveredFractionOfObject tests at several rows of points how much of an object is covered on the screen.
// This function returns how far a row is below the top of the object, as a fraction of the object's height.
// The result is negative for a row above the object. `relativeRow` is 0 for the highest row and 1 for the
// lowest.
float DistanceOfRowFromTop(float relativeRow, UiOverlay overlay) {
  constexpr float kImportantHeight = 0.9f, kSpaceAboveObject = 0.06f;
  const float distance = overlay == UiOverlay::Dialogue ? DistanceOfRowFromTopInDialogue(relativeRow)
                                                        : kImportantHeight * relativeRow;
  const bool needsSpaceAboveObject = overlay != UiOverlay::Buttons;
  return needsSpaceAboveObject ? distance - kSpaceAboveObject : distance;
}

float YOfTestRow(int row, const Rect& objectOutline, UiOverlay overlay) {
  const float relativeRow = static_cast<float>(row) / (kTestRows - 1);
  return objectOutline.Top() - DistanceOfRowFromTop(relativeRow, overlay) * objectOutline.height;
}

float XOfTestColumn(int column, const Rect& objectOutline) {
  constexpr float kUntestedMargin = 0.15f;  // fraction of the width; the corners of pictures are often empty
  const float fractionOfWidth =
      Mix(kUntestedMargin, 1 - kUntestedMargin, static_cast<float>(column) / (kTestPointsPerRow - 1));
  return objectOutline.x + fractionOfWidth * objectOutline.width;
}

// Returns points in the part of an object that this overlay should not cover.
TestPoints PointsThatUiShouldNotCover(const Rect& objectOutline, UiOverlay overlay) {
  TestPoints points;
  auto nextPoint = points.begin();
  for (int column = 0; column < kTestPointsPerRow; ++column) {
    const float x = XOfTestColumn(column, objectOutline);
    for (int row = 0; row < kTestRows; ++row) *nextPoint++ = {x, YOfTestRow(row, objectOutline, overlay)};
  }
  return points;
}

// Returns whether the edge of the screen crosses a rectangle. The corners are measured from the middle of the
// screen, in units of half its height.
bool CrossesScreenEdge(Vec2 lowerLeft, Vec2 upperRight, float screenAspect) {
  const bool isOutside =
      lowerLeft.x > screenAspect || upperRight.x < -screenAspect || lowerLeft.y > 1 || upperRight.y < -1;
  const bool isInside =
      lowerLeft.x > -screenAspect && upperRight.x < screenAspect && lowerLeft.y > -1 && upperRight.y < 1;
  return !isOutside && !isInside;
}

}  // namespace

CameraShot CameraShot::AimedAt(Vec3 position, float halfViewHeight) {
  return CameraShot({}, ScreenOffset(position), halfViewHeight);
}

CameraShot CameraShot::Around(const std::vector<Vec3>& characterPositions, float padding) {
  constexpr float kLargestPaddingForCloseUp = 0.7f;
  const auto [lowerLeft, upperRight] = ScreenBounds(FeetAndHeads(characterPositions));
  const Vec2 halfViewSize = (upperRight - lowerLeft) / 2.f + padding;
  const bool isCloseUpOfFaces = padding < kLargestPaddingForCloseUp;
  const Vec2 centre = (lowerLeft + upperRight) / 2.f;
  const float sizeForHeight = halfViewSize.y, sizeForWidth = halfViewSize.x / kNarrowestAspect;
  const float smallestSize = isCloseUpOfFaces ? 0 : kSmallestUsualSize;
  return CameraShot(characterPositions, centre, std::max({sizeForHeight, sizeForWidth, smallestSize}));
}

std::optional<CameraShot> CameraShot::FindBest(const CameraSubject& subject,
                                               const MuseumMeasurements& museum) {
  constexpr float kSizeStep = 0.2f;    // tiles
  constexpr float kShiftStep = 0.05f;  // fraction of the shot's size
  constexpr int kShiftSteps = 16;      // to each side, and up and down
  const Vec2 middleOfSubject = MiddleOnScreen(subject);
  const float largestSize = LargestSizeFor(subject);
  std::optional<CameraShot> best;
  float bestRating = std::numeric_limits<float>::lowest();
  for (float size = museum.shotSizeZoomedIn; size <= largestSize; size += kSizeStep) {
    const bool wouldMakeCharactersSmall = !subject.characterPositions.empty() && size > kLargestUsualSize;
    if (wouldMakeCharactersSmall && best && ShowsEnoughOfObject(*best, subject)) break;
    for (int x = -kShiftSteps; x <= kShiftSteps; ++x) {
      for (int y = -kShiftSteps; y <= kShiftSteps; ++y) {
        const Vec2 shift = size * kShiftStep * Vec2(x, y) * Vec2(kNarrowestAspect, 1);
        const CameraShot shot(subject.characterPositions, middleOfSubject + shift, size);
        const auto betterRating = shot.RateIfBetter(bestRating, subject, middleOfSubject, museum);
        if (!betterRating) continue;
        bestRating = *betterRating;
        best = shot;
      }
    }
  }
  return best;
}

CameraShot CameraShot::FindBestOfWholeRoom(Vec2 middleOfRoom,
                                           const std::vector<ImportantArea>& importantAreas,
                                           const std::vector<Vec3>& characterPositions) {
  constexpr float kSmallestRoomSize = 4.4f;  // tiles
  constexpr AdjustmentSteps kStepsInTiles{.enlargementSteps = 8, .shiftSteps = 20, .stepSize = 0.2f};
  constexpr float kCostOfEnlargement = 0.3f, kCostOfShift = 0.25f, kCostOfCoveredObject = 12,
                  kCostOfCutOffCharacter = 2;
  CameraShot best({}, middleOfRoom, kSmallestRoomSize);
  float lowestCost = kInfinity;
  for (const auto& [enlargement, shift] : AdjustmentsToTry(kStepsInTiles)) {
    const CameraShot shot({}, middleOfRoom + shift, kSmallestRoomSize + enlargement);
    float cost = kCostOfShift * glm::length(shift) + kCostOfEnlargement * enlargement;
    for (const Vec3 position : characterPositions)
      cost += shot.CutsOffCharacter(position, UiOverlay::Buttons) ? kCostOfCutOffCharacter : 0;
    for (const auto& [objectOutline, importance] : importantAreas) {
      if (cost >= lowestCost) break;
      cost +=
          kCostOfCoveredObject * importance * shot.CoveredFractionOfObject(objectOutline, UiOverlay::Buttons);
    }
    if (cost >= lowestCost) continue;
    lowestCost = cost;
    best = shot;
  }
  return best;
}

std::optional<float> CameraShot::Rate(const CameraSubject& subject, const MuseumMeasurements& museum) const {
  constexpr float kAnyRating = std::numeric_limits<float>::lowest();
  return RateIfBetter(kAnyRating, subject, MiddleOnScreen(subject), museum);
}

std::optional<float> CameraShot::RateIfBetter(float ratingToExceed, const CameraSubject& subject,
                                              Vec2 middleOfSubject, const MuseumMeasurements& museum) const {
  constexpr float kCostOfHiddenBystander = 0.6f, kCostOfOutside = 8;
  const RatingWeights weights = WeightsFor(subject);
  const bool isMenuOpen = subject.overlay == UiOverlay::FurnitureMenu;
  const Vec2 middleOfUncoveredScreen(
      0, isMenuOpen ? (TopEdgeOfOverlay(UiOverlay::FurnitureMenu) + kTopOfUncoveredArea) / 2 : 0);
  const Vec2 offset = (PositionInView(middleOfSubject) - middleOfUncoveredScreen) / Vec2(kNarrowestAspect, 1);
  float rating = weights.worthOfVisibleObject - weights.costOfZoomingOut * (size_ - museum.shotSizeZoomedIn) -
                 weights.costOfDistanceFromMiddle * glm::length(offset);
  if (rating <= ratingToExceed || !AreAllClearlyVisible(subject.characterPositions)) return std::nullopt;

  rating -= CostOfHiddenPartOfObject(*this, subject, weights.worthOfVisibleObject);
  if (rating <= ratingToExceed) return std::nullopt;

  if (subject.objectOutline)
    rating -=
        CostOfCoveredOutline(subject) * CoveredFractionOfObject(*subject.objectOutline, subject.overlay);
  if (rating <= ratingToExceed) return std::nullopt;

  const float fractionOutsideRooms = FractionOfViewOutsideRooms(museum.rooms, subject.overlay);
  rating -= kCostOfOutside * std::max(fractionOutsideRooms - weights.allowedFractionOutsideRooms, 0.f);
  for (const Vec3 character : subject.lessImportantCharacters)
    rating -= CutsOffCharacter(character, subject.overlay) ? weights.costOfCutOffCharacter : 0;
  for (const Vec3 bystander : subject.bystanders)
    rating -= IsCoveredByFurnitureMenu(bystander) ? kCostOfHiddenBystander : 0;
  return rating > ratingToExceed ? std::optional(rating) : std::nullopt;
}

CameraShot CameraShot::WithCharactersHigherOnScreen() const {
  constexpr float kLargestShift = 0.2f;  // fraction of the shot's size
  constexpr float kSpaceAboveHead = 0.06f;
  float lowestCentre = centre_.y - kLargestShift * size_;
  for (const Vec3 position : characterPositions_)
    lowestCentre = std::max(lowestCentre, ScreenOffset(position).y + kBody.y + kSpaceAboveHead - size_);
  return CameraShot(characterPositions_, {centre_.x, lowestCentre}, size_);
}

ptrdiff_t CameraShot::CountBadlyVisibleCharacters(
    const std::vector<Vec3>& positionsOfBackgroundCharacters) const {
  const auto cutHeads = std::ranges::count_if(positionsOfBackgroundCharacters,
                                              [&](Vec3 position) { return CutsHeadAtScreenEdge(position); });
  const auto charactersCoveredByDialogue = std::ranges::count_if(characterPositions_, [&](Vec3 position) {
    return !ShowsWholeCharacterOn16To9Screen(position, UiOverlay::Dialogue);
  });
  return cutHeads + charactersCoveredByDialogue;
}

CameraShot CameraShot::WithBetterVisibleCharacters(
    const std::vector<Vec3>& positionsOfBackgroundCharacters) const {
  constexpr AdjustmentSteps kStepsRelativeToSize{.enlargementSteps = 6, .shiftSteps = 6, .stepSize = 0.06f};
  constexpr float kCostOfEnlargement = 1.5f, kCostOfBadlyVisibleCharacter = 2;
  CameraShot best = *this;
  float lowestCost = kInfinity;
  for (const auto& [enlargement, shift] : AdjustmentsToTry(kStepsRelativeToSize)) {
    const CameraShot shot(characterPositions_, centre_ + size_ * shift, size_ * (1 + enlargement));
    const auto badlyVisibleCharacters =
        static_cast<float>(shot.CountBadlyVisibleCharacters(positionsOfBackgroundCharacters));
    const float cost = glm::length(shift) + kCostOfEnlargement * enlargement +
                       kCostOfBadlyVisibleCharacter * badlyVisibleCharacters;
    if (cost >= lowestCost || !shot.AreAllInsideView(characterPositions_)) continue;
    lowestCost = cost;
    best = shot;
  }
  return best;
}

float CameraShot::CameraTravelFrom(const CameraShot& previousShot) const {
  const float smallerSize = std::min(size_, previousShot.size_);
  return (glm::distance(centre_, previousShot.centre_) + std::abs(size_ - previousShot.size_)) / smallerSize;
}

bool CameraShot::AreAllInsideView(const std::vector<Vec3>& characterPositions) const {
  return std::ranges::all_of(characterPositions, [this](Vec3 characterPosition) {
    return std::ranges::all_of(CornersOfCharacterOnScreen(characterPosition), [this](Vec2 corner) {
      const Vec2 distanceFromMiddle = glm::abs(PositionInView(corner));
      return distanceFromMiddle.x < kNarrowestAspect && distanceFromMiddle.y < 1;
    });
  });
}

Vec3 CameraShot::Target() const {
  return PointInMuseum(centre_);
}

bool CameraShot::AreAllClearlyVisible(const std::vector<Vec3>& characterPositions) const {
  // On the narrowest screen, portraits may cover the characters' arms and legs.
  constexpr Vec2 kWaist{0, 0.8f}, kHeadAndChest{0.2f, kBody.y - kWaist.y};
  return std::ranges::all_of(characterPositions, [&](Vec3 characterPosition) {
    return ShowsWholeCharacterOn16To9Screen(characterPosition, UiOverlay::Dialogue) &&
           std::ranges::all_of(
               CornersOfCharacterOnScreen(characterPosition, kHeadAndChest), [&](Vec2 corner) {
                 return IsUncovered(PositionInView(corner + kWaist), UiOverlay::Dialogue, kNarrowestAspect);
               });
  });
}

bool CameraShot::ShowsWholeCharacterOn16To9Screen(Vec3 characterPosition, UiOverlay overlay) const {
  return std::ranges::all_of(CornersOfCharacterOnScreen(characterPosition),
                             [&](Vec2 corner) { return IsUncovered(PositionInView(corner), overlay); });
}

bool CameraShot::CutsOffCharacterInDialogue(Vec3 characterPosition, float screenAspect) const {
  const auto corners = CornersOfCharacterOnScreen(characterPosition);
  const auto visibleCorners = std::ranges::count_if(corners, [&](Vec2 corner) {
    return IsUncovered(PositionInView(corner), UiOverlay::Dialogue, screenAspect);
  });
  return visibleCorners > 0 && visibleCorners < std::ssize(corners);
}

float CameraShot::CoveredFractionOfObject(const Rect& objectOutline, UiOverlay overlay) const {
  const TestPoints points = PointsThatUiShouldNotCover(objectOutline, overlay);
  const auto coveredPoints =
      std::ranges::count_if(points, [&](Vec2 point) { return !IsUncovered(PositionInView(point), overlay); });
  return static_cast<float>(coveredPoints) / static_cast<float>(points.size());
}

float CameraShot::FractionHiddenByCharacters(const Box& object) const {
  return FractionOfFrontSides(object, [this](Vec3 point) { return IsHiddenByCharacters(point); });
}

bool CameraShot::CutsOffCharacter(Vec3 characterPosition, UiOverlay overlay) const {
  const bool mayBeOutsideView = overlay == UiOverlay::Dialogue;
  if (!mayBeOutsideView) return !ShowsWholeCharacterOn16To9Screen(characterPosition, overlay);
  return CutsOffCharacterInDialogue(characterPosition, kNarrowestAspect) ||
         CutsOffCharacterInDialogue(characterPosition, kUsualAspect);
}

bool CameraShot::CutsHeadAtScreenEdge(Vec3 characterPosition) const {
  constexpr Vec2 kFeetToLeftOfChin{-0.35f, 1.1f}, kFeetToRightOfHair{0.35f, 2};
  const Vec2 feet = ScreenOffset(characterPosition);
  const Vec2 lowerLeft = PositionInView(feet + kFeetToLeftOfChin);
  const Vec2 upperRight = PositionInView(feet + kFeetToRightOfHair);
  return CrossesScreenEdge(lowerLeft, upperRight, kNarrowestAspect) ||
         CrossesScreenEdge(lowerLeft, upperRight, kUsualAspect);
}

bool CameraShot::IsCoveredByFurnitureMenu(Vec3 characterPosition) const {
  const Vec2 waist = PositionInView(ScreenOffset(characterPosition) + Vec2(0, kBody.y / 2));
  return std::abs(waist.x) < kUsualAspect && waist.y > -1 &&
         waist.y < TopEdgeOfOverlay(UiOverlay::FurnitureMenu);
}

float CameraShot::FractionOfViewOutsideRooms(const std::vector<Box>& rooms, UiOverlay overlay) const {
  constexpr int kColumns = 11, kRows = 7;
  // The area behind the text of a dialogue doesn't count. The area behind the list of furniture does, because
  // this list soon disappears.
  constexpr float kBottomOfScreen = -1, kTopOfScreen = 1;
  const bool isTextAtBottom = overlay == UiOverlay::Dialogue;
  const Vec2 lowerLeft(-kUsualAspect, isTextAtBottom ? TopEdgeOfOverlay(overlay) : kBottomOfScreen),
      upperRight(kUsualAspect, kTopOfScreen);
  int pointsOutside = 0;
  for (int column = 0; column < kColumns; ++column) {
    for (int row = 0; row < kRows; ++row) {
      const Vec2 positionInView =
          lowerLeft + (upperRight - lowerLeft) * (Vec2(column, row) + 0.5f) / Vec2(kColumns, kRows);
      if (!ShowsRoomAt(positionInView, rooms)) ++pointsOutside;
    }
  }
  return static_cast<float>(pointsOutside) / (kColumns * kRows);
}

bool CameraShot::ShowsRoomAt(Vec2 positionInView, const std::vector<Box>& rooms) const {
  constexpr float kFarAway = 100;
  const Vec3 pointInMuseum = PointInMuseum(centre_ + positionInView * size_);
  const Ray lineOfSight{pointInMuseum - kFarAway * kViewAxis, kViewAxis};
  return std::ranges::any_of(rooms,
                             [&](const Box& room) { return lineOfSight.DistanceTo(room).has_value(); });
}

bool CameraShot::IsHiddenByCharacters(Vec3 point) const {
  return std::ranges::any_of(characterPositions_, [point](Vec3 feet) {
    const Vec3 feetToPoint = point - feet;
    const Vec2 feetToPointOnScreen = ScreenOffset(feetToPoint);
    const Vec3 feetToBodyAtSameScreenHeight = feetToPointOnScreen.y / ScreenOffset(kUp).y * kUp;
    const bool isBehindBody = glm::dot(feetToPoint - feetToBodyAtSameScreenHeight, kViewAxis) > 0;
    const bool isInsideBodyOutline = std::abs(feetToPointOnScreen.x) < kBody.x && feetToPointOnScreen.y > 0 &&
                                     feetToPointOnScreen.y < kBody.y;
    return isBehindBody && isInsideBodyOutline;
  });
}

float CameraShot::VisibleFraction(const Box& object, UiOverlay overlay) const {
  return FractionOfFrontSides(object, [&](Vec3 point) {
    return IsUncovered(PositionInView(ScreenOffset(point)), overlay) && !IsHiddenByCharacters(point);
  });
}

}  // namespace ContentBuilder::Story
