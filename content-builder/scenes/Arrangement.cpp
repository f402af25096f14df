#include "scenes/Arrangement.h"

#include "scenes/Hanger.h"
#include "scenes/Rules.h"

namespace ContentBuilder {

namespace {

constexpr int postures = 6, attempts = 160;
constexpr int usualCentimetres = 20, largestOnFurniture = 55, smallestOnFloor = 14;
// Things lie flat on furniture only if the camera looks down on them at least this steeply (height difference
// divided by distance).
constexpr float leastLookDown = 0.15f;
constexpr float pictureMargin = 20;
constexpr vec3 up(0, 1, 0);

bool Suits(const Figure& figure, const Site& site, const Camera& camera) {
  const int cm = figure.GetThing().cm;
  if (site.ground == Ground::Floor) return cm >= smallestOnFloor;
  if (site.ground == Ground::Wall) return true;
  return cm <= largestOnFurniture &&
         (figure.GetPose() != Pose::Lies || camera.SlopeTo(site.point) > leastLookDown);
}

bool Covers(const Spot& spot, vec2 pixel) {
  const vec2 offset = glm::abs(pixel - spot.Middle()) / spot.Extent();
  return std::max(offset.x, offset.y) < 0.48f;
}

bool Overlap(const Spot& one, const Spot& other) {
  return glm::all(
      glm::lessThan(glm::abs(one.Middle() - other.Middle()), (one.Extent() + other.Extent()) / 2.f));
}

float LeastSeen(float cunning) {
  return glm::mix(0.92f, 0.66f, cunning);
}

// Returns 1 if the deviation is 0, and about a third if it equals the tolerance.
float Closeness(float miss, float tolerance) {
  return std::exp(-miss * miss / (tolerance * tolerance));
}

}  // namespace

bool Arrangement::Place(const Artwork& artwork) {
  const float bulk = std::pow(static_cast<float>(artwork.thing.cm) / usualCentimetres, 0.55f);
  const float wantedLength = difficulty_.length * bulk * dice_.Between(0.9f, 1.1f);
  const bool tucked = static_cast<float>(covered_) < difficulty_.tucked * static_cast<float>(placed_.size());
  const float cunning = difficulty_.cunning;
  const Showing showing = tucked
                              ? Showing{dice_.Between(0.72f, 0.86f), 0.68f, 0.06f}
                              : Showing{1 - cunning * dice_.Between(0.05f, 0.42f), LeastSeen(cunning), 0.13f};
  std::optional<Placed> best;
  float bestAppeal = 0;
  for (int posture = 0; posture < postures; ++posture) {
    const Figure figure = AnyFigure(artwork);
    const std::vector<Site>& sites = SitesFor(figure);
    for (int attempt = 0; attempt < attempts && !sites.empty(); ++attempt) {
      const Site& site = sites[dice_.Below(sites.size())];
      const auto spot = Propose(figure, site, wantedLength);
      if (!spot) continue;
      const float length = std::max(spot->size.width, spot->size.height);
      float appeal = Closeness(std::log(length / wantedLength), 0.5f) *
                     Roominess(*spot, tucked ? 0.6f : 0.8f) * (figure.GetPose() == Pose::Hangs ? 0.5f : 1) *
                     Disguise(figure, *spot) * dice_.Between(0.7f, 1);
      // The slower checks only run if this spot can still be better than the best one so far.
      if (appeal > bestAppeal) appeal *= Shelter(figure, *spot, showing);
      if (appeal > bestAppeal && Fits(figure, site, *spot)) best = {figure, *spot}, bestAppeal = appeal;
    }
  }
  if (!best) return false;
  covered_ += SeenShare(best->figure, best->spot, nullptr) < 0.92f;
  placed_.push_back(*best);
  return true;
}

// Returns the thing in a random pose. If it lies flat, it gets the perspective of a random place in the room.
Figure Arrangement::AnyFigure(const Artwork& artwork) const {
  const std::vector<Site>& sites = terrain_.Supports();
  if (sites.empty()) return {artwork, difficulty_.cunning, 0, 0, dice_};
  const Camera& camera = terrain_.GetPainting().GetRoom().camera;
  const vec3 point = sites[dice_.Below(sites.size())].point;
  return {artwork, difficulty_.cunning, camera.Recession(point), camera.SlopeTo(point), dice_};
}

const std::vector<Site>& Arrangement::SitesFor(const Figure& figure) const {
  switch (figure.GetPose()) {
    case Pose::Leans:
      return terrain_.Rests();
    case Pose::Hangs:
      return terrain_.Nails();
    case Pose::Clings:
      return terrain_.Walls();
    default:
      return terrain_.Supports();
  }
}

std::vector<Placed> Arrangement::FromBackToFront() const {
  std::vector<Placed> sorted = placed_;
  std::ranges::stable_sort(sorted, std::greater(), [](const Placed& placed) { return placed.spot.depth; });
  return sorted;
}

std::optional<Spot> Arrangement::Propose(const Figure& figure, const Site& site, float wantedLength) const {
  const Camera& camera = terrain_.GetPainting().GetRoom().camera;
  const float depth = camera.DepthOf(site.point);
  if (depth < 1 || !Suits(figure, site, camera)) return {};
  if (figure.LiesFlat() && (std::abs(figure.Recession() - camera.Recession(site.point)) > 0.2f ||
                            std::abs(figure.Slope() - camera.SlopeTo(site.point)) > 0.08f))
    return {};

  // Things can be somewhat larger or smaller than in reality, so that they are neither tiny nor huge in the
  // picture.
  const vec2 proportions = figure.Proportions();
  const float scale = camera.PixelsPerMetre(depth), longer = std::max(proportions.x, proportions.y);
  const float lifeSize = figure.GetThing().cm / 100.f * scale * longer;
  const float thinnest = std::sqrt(1.25f * fewestPixels / figure.Area()) * longer;
  const float shortest =
      std::max({thinnest, shortestLength * 1.1f, difficulty_.length * 0.7f, lifeSize * 0.8f});
  const float longest = std::min(lifeSize * 1.3f, 70 + difficulty_.length * 1.2f);
  if (shortest > longest) return {};
  const vec2 pixels = proportions / longer * std::clamp(wantedLength, shortest, longest),
             metres = pixels / scale;

  const bool hangs = figure.IsOnWall();
  const vec3 centre = hangs ? site.point - camera.forward * 0.06f : site.point + up * (metres.y / 2);
  const vec2 corner = glm::round(camera.PixelOf(hangs ? site.point : centre) - pixels / 2.f);
  const vec2 spare = vec2(sceneSize.width, sceneSize.height) - corner - pixels;
  if (std::min({corner.x, corner.y, spare.x, spare.y}) < pictureMargin) return {};
  const float slant = hangs ? std::abs(glm::dot(site.normal, camera.Right())) : 0;
  return Spot{centre, depth - 0.04f - slant * metres.x,
              Point{static_cast<int>(corner.x), static_cast<int>(corner.y)},
              Size{static_cast<int>(pixels.x), static_cast<int>(pixels.y)}};
}

bool Arrangement::Fits(const Figure& figure, const Site& site, const Spot& spot) const {
  const Camera& camera = terrain_.GetPainting().GetRoom().camera;
  const Surveyor& surveyor = terrain_.GetSurveyor();
  const vec2 metres = spot.Extent() / camera.PixelsPerMetre(camera.DepthOf(site.point));
  if (figure.GetPose() == Pose::Hangs && !ShowsNail(spot)) return false;
  if (figure.IsOnWall()) return surveyor.CanHang(site, metres);
  if (figure.GetPose() == Pose::Leans) return surveyor.CanLean(site.point, metres);
  if (figure.GetPose() != Pose::Lies)
    return surveyor.CanStand(site.point, {metres, std::clamp(metres.x * 0.6f, 0.07f, 0.2f)});
  return surveyor.CanStand(site.point + camera.forward * (metres.y * 0.7f), {metres.x, 0.04f, metres.y * 2});
}

// Returns whether the nail above a hanging thing would be visible. Without it, the thing would seem to float.
bool Arrangement::ShowsNail(const Spot& spot) const {
  const vec2 nail = spot.PixelOf({0.5f, 0}) - vec2(0, nailAbove);
  const float gap = terrain_.GetPainting().DepthAt(nail.x, nail.y) - spot.depth;
  return nail.y > pictureMargin && gap >= 0 && gap < 0.3f &&
         std::ranges::none_of(placed_, [&](const Placed& other) { return Covers(other.spot, nail); });
}

// Rates the distance of a spot from the other hidden things. 1 is best, and 0 is too close. Spots near the
// border of the picture get a lower rating.
float Arrangement::Roominess(const Spot& spot, float leastApart) const {
  const float plenty = 2 * difficulty_.length + 30;
  float nearest = plenty;
  for (const Placed& other : placed_)
    nearest = std::min(nearest, glm::distance(spot.Middle(), other.spot.Middle()));
  if (nearest < leastApart * difficulty_.length) return 0;
  const bool clear =
      IsClearOfBorder({spot.at.x - shadowMargin, spot.at.y - shadowMargin},
                      {spot.size.width + 2 * shadowMargin, spot.size.height + 2 * shadowMargin});
  return nearest / plenty * (clear ? 1 : 0.3f);
}

// Rates how well the surroundings of a spot fit the difficulty. In easy pictures, things are best where they
// stand out. In difficult ones, they are best among similar colours, many details, and lines that run in the
// same direction.
float Arrangement::Disguise(const Figure& figure, const Spot& spot) const {
  const Terrain::Patch patch = terrain_.Around(spot.Middle());
  const float alike = Closeness(glm::distance(patch.colour, figure.Colour() * 0.72f), 0.24f);
  const float lit = glm::smoothstep(0.06f, 0.22f, Luminance(patch.colour));
  const float open = (1.2f - alike) * (1.5f - patch.unrest);
  const float hidden =
      (0.2f + alike) * (0.45f + patch.unrest) * (1 + 0.9f * glm::dot(figure.Grain(), patch.grain));
  return lit * std::pow(open, 1 - difficulty_.cunning) * std::pow(hidden, difficulty_.cunning);
}

// Rates how much of the thing would be visible. Returns 0 if it would be covered too much, would cover
// another thing too much, or would touch one.
float Arrangement::Shelter(const Figure& figure, const Spot& spot, const Showing& showing) const {
  const float seen = SeenShare(figure, spot, nullptr);
  if (seen < showing.least) return 0;
  for (const auto& [otherFigure, other] : placed_) {
    if (!Overlap(spot, other)) continue;
    // A thing that lies flat needs space in front of it and behind it.
    const float room = figure.LiesFlat() || otherFigure.LiesFlat() ? 0.25f : 0.08f;
    if (std::abs(spot.depth - other.depth) < room ||
        SeenShare(otherFigure, other, &spot) < LeastSeen(difficulty_.cunning))
      return 0;
  }
  return 0.2f + 0.8f * Closeness(seen - showing.wanted, showing.tolerance);
}

float Arrangement::SeenShare(const Figure& figure, const Spot& spot, const Spot* newcomer) const {
  std::vector<const Spot*> before;
  if (newcomer && newcomer->depth < spot.depth) before.push_back(newcomer);
  for (const Placed& other : placed_) {
    if (other.spot.depth < spot.depth && Overlap(spot, other.spot)) before.push_back(&other.spot);
  }
  // The upper part of a thing counts more, because people recognise things by it.
  float seen = 0, all = 0;
  for (const vec2 share : figure.Points()) {
    const vec2 pixel = spot.PixelOf(share);
    const float weight = 1.3f - 0.6f * share.y;
    all += weight;
    if (terrain_.GetPainting().DepthAt(pixel.x, pixel.y) >= spot.depth &&
        std::ranges::none_of(before, [&](const Spot* other) { return Covers(*other, pixel); }))
      seen += weight;
  }
  return seen / all;
}

}  // namespace ContentBuilder
