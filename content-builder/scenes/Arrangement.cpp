#include "scenes/Arrangement.h"

#include "scenes/Hanger.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

namespace {

constexpr int posesToTry = 6, sitesToTry = 160;
constexpr int usualCentimetres = 20, largestOnFurniture = 55, smallestOnFloor = 14;
// Things lie flat on furniture only if the camera looks down on them at least this steeply (height difference
// divided by distance).
constexpr float leastSlopeForLyingThings = 0.15f;
constexpr float pictureMargin = 20;
constexpr vec3 up(0, 1, 0);

bool IsSizeSuitable(const PosedThing& posedThing, const Site& site, const Camera& camera) {
  const int cm = posedThing.GetThing().cm;
  if (site.ground == Ground::Floor) return cm >= smallestOnFloor;
  if (site.ground == Ground::Wall) return true;
  return cm <= largestOnFurniture &&
         (posedThing.GetPose() != Pose::Lies || camera.ViewSlope(site.point) > leastSlopeForLyingThings);
}

bool Covers(const Spot& spot, vec2 pixel) {
  const vec2 offset = glm::abs(pixel - spot.Middle()) / spot.Extent();
  return std::max(offset.x, offset.y) < 0.48f;
}

bool Overlap(const Spot& one, const Spot& other) {
  return glm::all(
      glm::lessThan(glm::abs(one.Middle() - other.Middle()), (one.Extent() + other.Extent()) / 2.f));
}

float LeastVisibleFraction(float concealment) {
  return glm::mix(0.92f, 0.66f, concealment);
}

// Returns 1 if the deviation is 0, and about a third if it equals the tolerance.
float BellCurve(float deviation, float tolerance) {
  return std::exp(-deviation * deviation / (tolerance * tolerance));
}

}  // namespace

bool Arrangement::Place(const Artwork& artwork) {
  const float relativeSize = std::pow(static_cast<float>(artwork.thing.cm) / usualCentimetres, 0.55f);
  const float wantedLength = difficulty_.length * relativeSize * dice_.Between(0.9f, 1.1f);
  const VisibilityGoal goal = ChooseVisibilityGoal();
  std::optional<PlacedThing> best;
  float bestRating = 0;
  for (int pose = 0; pose < posesToTry; ++pose) {
    const PosedThing posedThing = PoseAtRandom(artwork);
    const std::vector<Site>& sites = SitesForPose(posedThing);
    for (int i = 0; i < sitesToTry && !sites.empty(); ++i) {
      const Site& site = sites[dice_.Below(sites.size())];
      const auto spot = ProposeSpot(posedThing, site, wantedLength);
      if (!spot) continue;
      const float length = std::max(spot->size.width, spot->size.height);
      const float poseRating = posedThing.GetPose() == Pose::Hangs ? 0.5f : 1;
      float rating = BellCurve(std::log(length / wantedLength), 0.5f) *
                     RateDistance(*spot, goal.leastDistance) * poseRating *
                     RateSurroundings(posedThing, *spot) * dice_.Between(0.7f, 1);
      // The slower checks only run if this spot can still be better than the best one so far.
      if (rating > bestRating) rating *= RateVisibility(posedThing, *spot, goal);
      if (rating > bestRating && HasSpaceFor(posedThing, site, *spot)) {
        best = {posedThing, *spot};
        bestRating = rating;
      }
    }
  }
  if (!best) return false;
  const bool isPartlyCovered = VisibleFraction(best->posedThing, best->spot, nullptr) < 0.92f;
  if (isPartlyCovered) ++coveredThings_;
  placed_.push_back(*best);
  return true;
}

Arrangement::VisibilityGoal Arrangement::ChooseVisibilityGoal() const {
  const float wantedCoveredThings = difficulty_.coveredFraction * static_cast<float>(placed_.size());
  if (static_cast<float>(coveredThings_) < wantedCoveredThings)
    return {dice_.Between(0.72f, 0.86f), 0.68f, 0.06f, 0.6f};
  const float wanted = 1 - difficulty_.concealment * dice_.Between(0.05f, 0.42f);
  return {wanted, LeastVisibleFraction(difficulty_.concealment), 0.13f, 0.8f};
}

// Returns the thing in a random pose. If it lies flat, it gets the perspective of a random place in the room.
PosedThing Arrangement::PoseAtRandom(const Artwork& artwork) const {
  const std::vector<Site>& sites = hidingPlaces_.Supports();
  if (sites.empty()) return {artwork, difficulty_.concealment, 0, 0, dice_};
  const Camera& camera = hidingPlaces_.GetPainting().GetRoom().camera;
  const vec3 point = sites[dice_.Below(sites.size())].point;
  return {artwork, difficulty_.concealment, camera.GroundSlant(point), camera.ViewSlope(point), dice_};
}

const std::vector<Site>& Arrangement::SitesForPose(const PosedThing& posedThing) const {
  switch (posedThing.GetPose()) {
    case Pose::Leans:
      return hidingPlaces_.LeaningPlaces();
    case Pose::Hangs:
      return hidingPlaces_.NailPlaces();
    case Pose::Clings:
      return hidingPlaces_.Walls();
    default:
      return hidingPlaces_.Supports();
  }
}

std::vector<PlacedThing> Arrangement::FromBackToFront() const {
  std::vector<PlacedThing> sorted = placed_;
  std::ranges::stable_sort(sorted, std::greater(),
                           [](const PlacedThing& placed) { return placed.spot.depth; });
  return sorted;
}

std::optional<Spot> Arrangement::ProposeSpot(const PosedThing& posedThing, const Site& site,
                                             float wantedLength) const {
  const Camera& camera = hidingPlaces_.GetPainting().GetRoom().camera;
  const float depth = camera.DepthOf(site.point);
  if (depth < 1 || !IsSizeSuitable(posedThing, site, camera)) return {};
  if (posedThing.LiesFlat() && (std::abs(posedThing.GroundSlant() - camera.GroundSlant(site.point)) > 0.2f ||
                                std::abs(posedThing.Slope() - camera.ViewSlope(site.point)) > 0.08f))
    return {};

  const float pixelsPerMetre = camera.PixelsPerMetre(depth);
  const auto length = FindSuitableLength(posedThing, pixelsPerMetre, wantedLength);
  if (!length) return {};
  const vec2 proportions = posedThing.Proportions();
  const vec2 pixels = proportions / std::max(proportions.x, proportions.y) * *length;
  const vec2 metres = pixels / pixelsPerMetre;

  const bool isOnWall = posedThing.IsOnWall();
  const vec3 centre = isOnWall ? site.point - camera.forward * 0.06f : site.point + up * (metres.y / 2);
  const vec2 corner = glm::round(camera.PixelOf(isOnWall ? site.point : centre) - pixels / 2.f);
  const vec2 marginBelowRight = vec2(levelPictureSize.width, levelPictureSize.height) - corner - pixels;
  if (std::min({corner.x, corner.y, marginBelowRight.x, marginBelowRight.y}) < pictureMargin) return {};
  const float slant = isOnWall ? std::abs(glm::dot(site.normal, camera.Right())) : 0;
  return Spot{centre, depth - 0.04f - slant * metres.x,
              Point{static_cast<int>(corner.x), static_cast<int>(corner.y)},
              Size{static_cast<int>(pixels.x), static_cast<int>(pixels.y)}};
}

// Returns the length in pixels for a thing at a place in the room. Things can be somewhat larger or smaller
// than in reality, so that they are neither tiny nor huge in the picture. Returns nullopt if no length is
// suitable.
std::optional<float> Arrangement::FindSuitableLength(const PosedThing& posedThing, float pixelsPerMetre,
                                                     float wantedLength) const {
  const vec2 proportions = posedThing.Proportions();
  const float longerSide = std::max(proportions.x, proportions.y);
  const float realLength = posedThing.GetThing().cm / 100.f * pixelsPerMetre * longerSide;
  const float lengthForEnoughPixels = std::sqrt(1.25f * fewestPixels / posedThing.Area()) * longerSide;
  const float shortest =
      std::max({lengthForEnoughPixels, shortestLength * 1.1f, difficulty_.length * 0.7f, realLength * 0.8f});
  const float longest = std::min(realLength * 1.3f, 70 + difficulty_.length * 1.2f);
  if (shortest > longest) return {};
  return std::clamp(wantedLength, shortest, longest);
}

bool Arrangement::HasSpaceFor(const PosedThing& posedThing, const Site& site, const Spot& spot) const {
  const Camera& camera = hidingPlaces_.GetPainting().GetRoom().camera;
  const PlaceFinder& placeFinder = hidingPlaces_.GetPlaceFinder();
  const vec2 metres = spot.Extent() / camera.PixelsPerMetre(camera.DepthOf(site.point));
  if (posedThing.GetPose() == Pose::Hangs && !IsNailVisible(spot)) return false;
  if (posedThing.IsOnWall()) return placeFinder.CanHang(site, metres);
  if (posedThing.GetPose() == Pose::Leans) return placeFinder.CanLean(site.point, metres);
  if (posedThing.GetPose() != Pose::Lies)
    return placeFinder.CanStand(site.point, {metres, std::clamp(metres.x * 0.6f, 0.07f, 0.2f)});
  return placeFinder.CanStand(site.point + camera.forward * (metres.y * 0.7f),
                              {metres.x, 0.04f, metres.y * 2});
}

// Returns whether the nail above a hanging thing would be visible. Without it, the thing would seem to float.
bool Arrangement::IsNailVisible(const Spot& spot) const {
  const vec2 nail = spot.PixelOf({0.5f, 0}) - vec2(0, pixelsUpToNail);
  const float gap = hidingPlaces_.GetPainting().DepthAt(nail.x, nail.y) - spot.depth;
  return nail.y > pictureMargin && gap >= 0 && gap < 0.3f &&
         std::ranges::none_of(placed_, [&](const PlacedThing& other) { return Covers(other.spot, nail); });
}

// Rates the distance of a spot from the other hidden things. 1 is best, and 0 is too close. Spots near the
// border of the picture get a lower rating.
float Arrangement::RateDistance(const Spot& spot, float leastDistance) const {
  const float bestDistance = 2 * difficulty_.length + 30;
  float nearest = bestDistance;
  for (const PlacedThing& other : placed_)
    nearest = std::min(nearest, glm::distance(spot.Middle(), other.spot.Middle()));
  if (nearest < leastDistance * difficulty_.length) return 0;
  const bool isClearOfBorder =
      IsClearOfBorder({spot.at.x - shadowMargin, spot.at.y - shadowMargin},
                      {spot.size.width + 2 * shadowMargin, spot.size.height + 2 * shadowMargin});
  return nearest / bestDistance * (isClearOfBorder ? 1 : 0.3f);
}

// Rates how well the surroundings of a spot fit the difficulty. In easy pictures, things are best where they
// stand out. In difficult ones, they are best among similar colours, many details, and lines that run in the
// same direction.
float Arrangement::RateSurroundings(const PosedThing& posedThing, const Spot& spot) const {
  const HidingPlaces::Surroundings surroundings = hidingPlaces_.SurroundingsAt(spot.Middle());
  const float similarity = BellCurve(glm::distance(surroundings.colour, posedThing.Colour() * 0.72f), 0.24f);
  const float brightness = glm::smoothstep(0.06f, 0.22f, Luminance(surroundings.colour));
  const float easyRating = (1.2f - similarity) * (1.5f - surroundings.detail);
  const float hardRating = (0.2f + similarity) * (0.45f + surroundings.detail) *
                           (1 + 0.9f * glm::dot(posedThing.Axis(), surroundings.axis));
  return brightness * std::pow(easyRating, 1 - difficulty_.concealment) *
         std::pow(hardRating, difficulty_.concealment);
}

// Rates how much of the thing would be visible. Returns 0 if it would be covered too much, would cover
// another thing too much, or would touch one.
float Arrangement::RateVisibility(const PosedThing& posedThing, const Spot& spot,
                                  const VisibilityGoal& goal) const {
  const float visible = VisibleFraction(posedThing, spot, nullptr);
  if (visible < goal.least) return 0;
  for (const auto& [otherThing, other] : placed_) {
    if (!Overlap(spot, other)) continue;
    // A thing that lies flat needs space in front of it and behind it.
    const float room = posedThing.LiesFlat() || otherThing.LiesFlat() ? 0.25f : 0.08f;
    if (std::abs(spot.depth - other.depth) < room ||
        VisibleFraction(otherThing, other, &spot) < LeastVisibleFraction(difficulty_.concealment))
      return 0;
  }
  return 0.2f + 0.8f * BellCurve(visible - goal.wanted, goal.tolerance);
}

float Arrangement::VisibleFraction(const PosedThing& posedThing, const Spot& spot,
                                   const Spot* candidate) const {
  std::vector<const Spot*> nearerThings;
  if (candidate && candidate->depth < spot.depth) nearerThings.push_back(candidate);
  for (const PlacedThing& other : placed_) {
    if (other.spot.depth < spot.depth && Overlap(spot, other.spot)) nearerThings.push_back(&other.spot);
  }
  // The upper part of a thing counts more, because people recognise things by it.
  float visible = 0, all = 0;
  for (const vec2 fraction : posedThing.Points()) {
    const vec2 pixel = spot.PixelOf(fraction);
    const float weight = 1.3f - 0.6f * fraction.y;
    all += weight;
    if (hidingPlaces_.GetPainting().DepthAt(pixel.x, pixel.y) >= spot.depth &&
        std::ranges::none_of(nearerThings, [&](const Spot* other) { return Covers(*other, pixel); }))
      visible += weight;
  }
  return visible / all;
}

}  // namespace ContentBuilder
