#include "scenes/HiddenItemPlacer.h"

#include "scenes/NailAndCord.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

namespace {

constexpr int posesToTry = 6, placesToTry = 160;
constexpr int usualCentimetres = 20, largestCentimetresOnFurniture = 55, smallestCentimetresOnFloor = 14;
// If the visible fraction of an item is smaller than this, the item counts as partly covered.
constexpr float visibleFractionOfUncoveredItem = 0.92f;
// Items lie on furniture only if the camera looks down on them at least this steeply (height difference
// divided by distance).
constexpr float leastSlopeForLyingItems = 0.15f;
constexpr float pictureMarginPixels = 20;
constexpr vec3 up(0, 1, 0);

bool IsPlaceSuitable(const PlaceInRoom& place, const HiddenItem& hiddenItem, const Camera& camera) {
  const int centimetres = hiddenItem.CatalogueEntry().cm;
  if (place.supportingSurface == SupportingSurface::Floor) return centimetres >= smallestCentimetresOnFloor;
  if (place.supportingSurface == SupportingSurface::Wall) return true;
  const bool isSeenFromAbove = camera.DownwardViewSlope(place.point) > leastSlopeForLyingItems;
  return centimetres <= largestCentimetresOnFurniture &&
         (hiddenItem.GetPose() != Pose::Lies || isSeenFromAbove);
}

bool Covers(const ItemBounds& bounds, vec2 pixel) {
  const vec2 offset = glm::abs(pixel - bounds.Middle()) / bounds.SizeInPixels();
  constexpr float halfWithoutOuterEdge = 0.48f;
  return std::max(offset.x, offset.y) < halfWithoutOuterEdge;
}

bool Overlap(const ItemBounds& one, const ItemBounds& other) {
  return glm::all(glm::lessThan(glm::abs(one.Middle() - other.Middle()),
                                (one.SizeInPixels() + other.SizeInPixels()) / 2.f));
}

bool IsTooCloseToBorder(vec2 topLeft, vec2 size) {
  const vec2 spaceAtBottomRight = vec2(levelPictureSize.width, levelPictureSize.height) - topLeft - size;
  return std::min({topLeft.x, topLeft.y, spaceAtBottomRight.x, spaceAtBottomRight.y}) < pictureMarginPixels;
}

float LeastVisibleFraction(float howWellHidden) {
  return glm::mix(0.92f, 0.66f, howWellHidden);
}

// Returns 1 if the deviation is 0, and about a third if it equals the tolerance.
float BellCurve(float deviation, float tolerance) {
  return std::exp(-deviation * deviation / (tolerance * tolerance));
}

}  // namespace

bool HiddenItemPlacer::Place(const ItemPicture& itemPicture) {
  const std::optional<PlacedHiddenItem> best = FindBestPlace(itemPicture);
  if (!best) return false;
  const bool isPartlyCovered =
      VisibleFraction(best->hiddenItem, best->bounds) < visibleFractionOfUncoveredItem;
  if (isPartlyCovered) ++partlyCoveredItems_;
  placed_.push_back(*best);
  return true;
}

// Tries random poses and places. Returns the one with the best rating, or nullopt if none is suitable.
std::optional<PlacedHiddenItem> HiddenItemPlacer::FindBestPlace(const ItemPicture& itemPicture) const {
  const float relativeSize = std::pow(static_cast<float>(itemPicture.item.cm) / usualCentimetres, 0.55f);
  const float wantedLength = difficulty_.usualItemLength * relativeSize * random_.Between(0.9f, 1.1f);
  const VisibilityGoal goal = ChooseGoalForNextItem();
  std::optional<PlacedHiddenItem> best;
  float bestRating = 0;
  for (int poseAttempt = 0; poseAttempt < posesToTry; ++poseAttempt) {
    const HiddenItem itemInPose = MakeRandomlyPosedItem(itemPicture);
    const std::vector<PlaceInRoom>& places = PlacesForPose(itemInPose.GetPose());
    for (int i = 0; i < placesToTry && !places.empty(); ++i) {
      const PlaceInRoom& placeInRoom = places[random_.IndexBelow(places.size())];
      const auto itemBounds = ProjectIntoPicture(itemInPose, placeInRoom, wantedLength);
      if (!itemBounds) continue;
      // The slower checks only run if this place can still be better than the best one so far.
      const float highestPossibleRating = RateWithoutVisibility(itemInPose, *itemBounds, wantedLength, goal);
      if (highestPossibleRating <= bestRating) continue;
      const float rating = highestPossibleRating * RateVisibility(itemInPose, *itemBounds, goal);
      if (rating <= bestRating || !HasSpaceAround(itemInPose, placeInRoom, *itemBounds)) continue;
      best = {itemInPose, *itemBounds};
      bestRating = rating;
    }
  }
  return best;
}

// Rates how suitable a place is for an item, without checking how much of the item would be visible there.
// The rating includes a random factor.
float HiddenItemPlacer::RateWithoutVisibility(const HiddenItem& hiddenItem, const ItemBounds& bounds,
                                              float wantedLength, const VisibilityGoal& goal) const {
  const float length = std::max(bounds.size.width, bounds.size.height);
  const float poseRating = hiddenItem.GetPose() == Pose::HangsFromNail ? 0.5f : 1;
  return BellCurve(std::log(length / wantedLength), 0.5f) *
         RateDistanceToOtherItems(bounds, goal.leastDistanceToOtherItems) * poseRating *
         RateHowWellBackgroundFitsDifficulty(hiddenItem, bounds) * random_.Between(0.7f, 1);
}

VisibilityGoal HiddenItemPlacer::ChooseGoalForNextItem() const {
  const float neededPartlyCoveredItems =
      difficulty_.fractionOfItemsToCover * static_cast<float>(placed_.size());
  const bool mustNextItemBePartlyCovered = static_cast<float>(partlyCoveredItems_) < neededPartlyCoveredItems;
  return mustNextItemBePartlyCovered ? ChooseGoalForPartlyCoveredItem() : ChooseGoalByDifficulty();
}

VisibilityGoal HiddenItemPlacer::ChooseGoalForPartlyCoveredItem() const {
  return {.wantedVisibleFraction = random_.Between(0.72f, 0.86f),
          .leastVisibleFraction = 0.68f,
          .tolerance = 0.06f,
          .leastDistanceToOtherItems = 0.6f};
}

VisibilityGoal HiddenItemPlacer::ChooseGoalByDifficulty() const {
  const float wantedCoveredFraction = difficulty_.howWellHidden * random_.Between(0.05f, 0.42f);
  return {.wantedVisibleFraction = 1 - wantedCoveredFraction,
          .leastVisibleFraction = LeastVisibleFraction(difficulty_.howWellHidden),
          .tolerance = 0.13f,
          .leastDistanceToOtherItems = 0.8f};
}

// Returns the item in a random pose. The picture of an item that lies flat must be distorted for the
// perspective of the ground. The place of the item isn't known yet, so the perspective at a random place is
// used.
HiddenItem HiddenItemPlacer::MakeRandomlyPosedItem(const ItemPicture& itemPicture) const {
  const std::vector<PlaceInRoom>& placesToLie = hidingPlaces_.PlacesForStandingItems();
  constexpr float noSlant = 0, noSlope = 0;
  if (placesToLie.empty()) return {itemPicture, difficulty_.howWellHidden, noSlant, noSlope, random_};
  const Camera& camera = hidingPlaces_.GetRoomPicture().GetRoom().camera;
  const vec3 point = placesToLie[random_.IndexBelow(placesToLie.size())].point;
  return {itemPicture, difficulty_.howWellHidden, camera.SlantOfRecedingLineAt(point),
          camera.DownwardViewSlope(point), random_};
}

const std::vector<PlaceInRoom>& HiddenItemPlacer::PlacesForPose(Pose pose) const {
  switch (pose) {
    case Pose::Leans:
      return hidingPlaces_.PlacesForLeaningItems();
    case Pose::HangsFromNail:
      return hidingPlaces_.PlacesForHangingItems();
    case Pose::ClingsToWall:
      return hidingPlaces_.PlacesForItemsClingingToWall();
    default:
      return hidingPlaces_.PlacesForStandingItems();
  }
}

std::vector<PlacedHiddenItem> HiddenItemPlacer::ItemsFromBackToFront() const {
  std::vector<PlacedHiddenItem> sorted = placed_;
  std::ranges::stable_sort(sorted, std::greater(),
                           [](const PlacedHiddenItem& placed) { return placed.bounds.depth; });
  return sorted;
}

// Returns the pixels that the item would cover if it were at this place. Returns nullopt if it can't be
// there.
std::optional<ItemBounds> HiddenItemPlacer::ProjectIntoPicture(const HiddenItem& hiddenItem,
                                                               const PlaceInRoom& place,
                                                               float wantedLengthPixels) const {
  const Camera& camera = hidingPlaces_.GetRoomPicture().GetRoom().camera;
  const float depth = camera.DepthOf(place.point);
  const bool isTooNearToCamera = depth < 1;
  if (isTooNearToCamera || !IsPlaceSuitable(place, hiddenItem, camera)) return {};
  if (!hiddenItem.FitsPerspectiveAt(place.point, camera)) return {};

  const float pixelsPerMetre = camera.PixelsPerMetre(depth);
  const std::optional<float> length =
      FindSuitableLengthPixels(hiddenItem, pixelsPerMetre, wantedLengthPixels);
  if (!length) return {};
  const vec2 proportions = hiddenItem.Proportions();
  const vec2 sizePixels = proportions / std::max(proportions.x, proportions.y) * *length;
  const vec2 sizeMetres = sizePixels / pixelsPerMetre;

  constexpr float distanceFromWall = 0.06f;
  const bool isOnWall = hiddenItem.IsOnWall();
  const vec3 middle = isOnWall ? place.point : place.point + up * (sizeMetres.y / 2);
  const vec3 centreOfItem = isOnWall ? middle - camera.forward * distanceFromWall : middle;
  const vec2 topLeft = glm::round(camera.PixelOf(middle) - sizePixels / 2.f);
  if (IsTooCloseToBorder(topLeft, sizePixels)) return {};
  // If the camera sees a wall from the side, one end of an item on this wall is nearer to the camera.
  const float slantOfWall = isOnWall ? std::abs(glm::dot(place.normal, camera.Right())) : 0;
  return ItemBounds{.centreInRoom = centreOfItem,
                    .depth = depth - metresFromBoundsToItem - slantOfWall * sizeMetres.x,
                    .topLeft = {static_cast<int>(topLeft.x), static_cast<int>(topLeft.y)},
                    .size = {static_cast<int>(sizePixels.x), static_cast<int>(sizePixels.y)}};
}

// Returns the length in pixels for an item at a place in the room. Items can be somewhat larger or smaller
// than in reality, so that they are neither tiny nor huge in the picture. Returns nullopt if no length is
// suitable.
std::optional<float> HiddenItemPlacer::FindSuitableLengthPixels(const HiddenItem& hiddenItem,
                                                                float pixelsPerMetre,
                                                                float wantedLengthPixels) const {
  const vec2 proportions = hiddenItem.Proportions();
  const float longerSide = std::max(proportions.x, proportions.y);
  const float realLength = hiddenItem.CatalogueEntry().cm / 100.f * pixelsPerMetre * longerSide;
  const float lengthForEnoughPixels = hiddenItem.LengthForArea(1.25f * fewestPixels);
  const float shortest = std::max(
      {lengthForEnoughPixels, shortestLength * 1.1f, difficulty_.usualItemLength * 0.7f, realLength * 0.8f});
  const float longest = std::min(realLength * 1.3f, 70 + difficulty_.usualItemLength * 1.2f);
  if (shortest > longest) return {};
  return std::clamp(wantedLengthPixels, shortest, longest);
}

bool HiddenItemPlacer::HasSpaceAround(const HiddenItem& hiddenItem, const PlaceInRoom& place,
                                      const ItemBounds& bounds) const {
  const Camera& camera = hidingPlaces_.GetRoomPicture().GetRoom().camera;
  const PlaceFinder& placeFinder = hidingPlaces_.GetPlaceFinder();
  const vec2 sizeMetres = bounds.SizeInPixels() / camera.PixelsPerMetre(camera.DepthOf(place.point));
  if (hiddenItem.GetPose() == Pose::HangsFromNail && !IsNailAboveItemVisible(bounds)) return false;
  if (hiddenItem.IsOnWall()) return placeFinder.CanObjectHang(place, sizeMetres);
  if (hiddenItem.GetPose() == Pose::Leans)
    return placeFinder.CanObjectLeanOnSurfaceBehind(place.point, sizeMetres);
  if (hiddenItem.GetPose() != Pose::Lies) {
    const float estimatedThickness = std::clamp(sizeMetres.x * 0.6f, 0.07f, 0.2f);
    return placeFinder.CanObjectStand(place.point, {sizeMetres, estimatedThickness});
  }
  // A lying item extends from its place towards the back of the room. The perspective shortens it in the
  // picture.
  constexpr float thicknessOfLyingItem = 0.04f;
  const float lengthOnGround = sizeMetres.y * 2;
  const vec3 middleOnGround = place.point + camera.forward * (sizeMetres.y * 0.7f);
  return placeFinder.CanObjectStand(middleOnGround, {sizeMetres.x, thicknessOfLyingItem, lengthOnGround});
}

// Returns whether the nail above a hanging item would be visible. Without it, the item would seem to float.
bool HiddenItemPlacer::IsNailAboveItemVisible(const ItemBounds& hangingItem) const {
  const vec2 nail = hangingItem.PixelOf({0.5f, 0}) - vec2(0, pixelsUpToNail);
  const float metresBehindItem = hidingPlaces_.GetRoomPicture().DepthAt(nail.x, nail.y) - hangingItem.depth;
  const bool isOnVisibleWall = metresBehindItem >= 0 && metresBehindItem < 0.3f;
  return nail.y > pictureMarginPixels && isOnVisibleWall &&
         std::ranges::none_of(placed_,
                              [&](const PlacedHiddenItem& other) { return Covers(other.bounds, nail); });
}

// Rates the distance of an item from the other hidden items. 1 is best, and 0 is too close. Items near the
// border of the picture get a lower rating.
float HiddenItemPlacer::RateDistanceToOtherItems(const ItemBounds& bounds, float leastDistance) const {
  const float bestDistance = 2 * difficulty_.usualItemLength + 30;
  float nearest = bestDistance;
  for (const PlacedHiddenItem& other : placed_)
    nearest = std::min(nearest, glm::distance(bounds.Middle(), other.bounds.Middle()));
  if (nearest < leastDistance * difficulty_.usualItemLength) return 0;
  const bool isFarEnoughFromBorder = IsVisibleOnAllScreenSizes(
      {bounds.topLeft.x - shadowMargin, bounds.topLeft.y - shadowMargin},
      {bounds.size.width + 2 * shadowMargin, bounds.size.height + 2 * shadowMargin});
  return nearest / bestDistance * (isFarEnoughFromBorder ? 1 : 0.3f);
}

// Rates how well the background around an item fits the difficulty. In easy pictures, items are best where
// they stand out. In difficult ones, they are best among similar colours, many details, and lines that run in
// the same direction.
float HiddenItemPlacer::RateHowWellBackgroundFitsDifficulty(const HiddenItem& hiddenItem,
                                                            const ItemBounds& bounds) const {
  const PictureSurroundings surroundings = hidingPlaces_.DescribePictureAround(bounds.Middle());
  const float similarity =
      BellCurve(glm::distance(surroundings.colour, hiddenItem.MeanScreenColour() * 0.72f), 0.24f);
  const float brightness = glm::smoothstep(0.06f, 0.22f, Luminance(surroundings.colour));
  const float easyRating = (1.2f - similarity) * (1.5f - surroundings.detail);
  const float hardRating = (0.2f + similarity) * (0.45f + surroundings.detail) *
                           (1 + 0.9f * glm::dot(hiddenItem.MainAxis(), surroundings.axis));
  return brightness * std::pow(easyRating, 1 - difficulty_.howWellHidden) *
         std::pow(hardRating, difficulty_.howWellHidden);
}

// Rates how much of the item would be visible. Returns 0 if it would be covered too much, or if it would
// touch another hidden item or cover too much of it.
float HiddenItemPlacer::RateVisibility(const HiddenItem& hiddenItem, const ItemBounds& bounds,
                                       const VisibilityGoal& goal) const {
  const float visible = VisibleFraction(hiddenItem, bounds);
  if (visible < goal.leastVisibleFraction) return 0;
  for (const auto& [otherItem, otherBounds] : placed_) {
    if (!Overlap(bounds, otherBounds)) continue;
    // An item that lies flat needs space in front of it and behind it.
    const float neededDistance = hiddenItem.LiesFlat() || otherItem.LiesFlat() ? 0.25f : 0.08f;
    const bool wouldTouch = std::abs(bounds.depth - otherBounds.depth) < neededDistance;
    const bool wouldHideOtherItem = !wouldTouch && VisibleFraction(otherItem, otherBounds, &bounds) <
                                                       LeastVisibleFraction(difficulty_.howWellHidden);
    if (wouldTouch || wouldHideOtherItem) return 0;
  }
  return 0.2f + 0.8f * BellCurve(visible - goal.wantedVisibleFraction, goal.tolerance);
}

float HiddenItemPlacer::VisibleFraction(const HiddenItem& hiddenItem, const ItemBounds& bounds,
                                        const ItemBounds* itemToAdd) const {
  std::vector<const ItemBounds*> nearerItems;
  if (itemToAdd && itemToAdd->depth < bounds.depth) nearerItems.push_back(itemToAdd);
  for (const PlacedHiddenItem& other : placed_) {
    if (other.bounds.depth < bounds.depth && Overlap(bounds, other.bounds))
      nearerItems.push_back(&other.bounds);
  }
  // The upper part of an item counts more, because people recognise items by it.
  float visibleWeight = 0, totalWeight = 0;
  for (const vec2 fraction : hiddenItem.SamplePointsOnItem()) {
    const vec2 pixel = bounds.PixelOf(fraction);
    const float fractionBelowTop = fraction.y;
    const float weight = 1.3f - 0.6f * fractionBelowTop;
    totalWeight += weight;
    const bool isCoveredByRoom = hidingPlaces_.GetRoomPicture().DepthAt(pixel.x, pixel.y) < bounds.depth;
    const auto coversPixel = [&](const ItemBounds* other) { return Covers(*other, pixel); };
    if (!isCoveredByRoom && std::ranges::none_of(nearerItems, coversPixel)) visibleWeight += weight;
  }
  return visibleWeight / totalWeight;
}

}  // namespace ContentBuilder
