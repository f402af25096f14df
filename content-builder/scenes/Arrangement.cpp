#include "scenes/Arrangement.h"

#include "scenes/Rules.h"

namespace ContentBuilder {

namespace {

constexpr int attempts = 900;
constexpr float shortestLength = 78, longestLength = 200;  // pixels
constexpr float smallestArea = 1500, leastDistance = 72;
constexpr float leastSeen = 0.76f, leastContrast = 0.18f;
constexpr int largestOnFurniture = 55, smallestOnFloor = 24;  // centimetres
constexpr vec3 up(0, 1, 0);

bool Suits(const Thing& thing, Ground ground) {
  if (thing.pose == Pose::Hangs || thing.pose == Pose::Clings) return ground == Ground::Wall;
  if (ground == Ground::Floor) return thing.cm >= smallestOnFloor;
  return ground == Ground::Top && thing.cm <= largestOnFurniture;
}

bool Covers(const Spot& spot, vec2 pixel) {
  const vec2 offset = (pixel - spot.PixelOf(vec2(0.5f))) / vec2(spot.size.width, spot.size.height);
  return std::max(std::abs(offset.x), std::abs(offset.y)) < 0.48f;
}

}  // namespace

bool Arrangement::Place(Figure figure) {
  std::vector<const Ledge*> ledges;
  for (const Ledge& ledge : painting_.GetRoom().ledges) {
    if (!Suits(figure.GetThing(), ledge.ground)) continue;
    const float roominess = std::sqrt(glm::length(glm::cross(ledge.across, ledge.along)));
    ledges.insert(ledges.end(), 1 + static_cast<size_t>(roominess * 4), &ledge);
  }
  std::optional<Spot> best;
  float bestAppeal = 0;
  for (int attempt = 0; attempt < attempts && !ledges.empty(); ++attempt) {
    const auto spot = Propose(figure, *ledges[dice_.Below(ledges.size())]);
    if (!spot) continue;
    const float appeal = Appeal(figure, *spot) * dice_.Between(0.6f, 1);
    if (appeal > bestAppeal) best = spot, bestAppeal = appeal;
  }
  if (best) placed_.push_back({std::move(figure), *best});
  return best.has_value();
}

std::vector<Placed> Arrangement::FromBackToFront() const {
  std::vector<Placed> sorted = placed_;
  std::ranges::stable_sort(sorted, std::greater(), [](const Placed& placed) { return placed.spot.depth; });
  return sorted;
}

std::optional<Spot> Arrangement::Propose(const Figure& figure, const Ledge& ledge) {
  const Camera& camera = painting_.GetRoom().camera;
  const vec2 share{dice_.Between(-0.5f, 0.5f), dice_.Between(-0.5f, 0.5f)};
  const vec3 point = ledge.centre + ledge.across * share.x + ledge.along * share.y;
  const float depth = camera.DepthOf(point);
  if (depth < 1) return {};

  // Things may be somewhat larger or smaller than life, so that they are neither specks nor giants.
  const vec2 proportions = figure.Proportions();
  const float scale = camera.PixelsPerMetre(depth), longer = std::max(proportions.x, proportions.y);
  const float lifeSize = figure.GetThing().cm / 100.f * scale * longer;
  const float thinnest = std::sqrt(smallestArea / figure.Area()) * longer;
  const float length = std::max(std::clamp(lifeSize, shortestLength, longestLength), thinnest);
  if (length > lifeSize * 1.45f || length < lifeSize * 0.75f) return {};
  const vec2 pixels = proportions / longer * length, metres = pixels / scale;

  const bool hangs = ledge.ground == Ground::Wall;
  const vec3 centre = hangs ? point : point + up * (metres.y / 2);
  const vec2 corner = glm::round(camera.PixelOf(centre) - pixels / 2.f);
  const vec2 spare = vec2(sceneSize.width, sceneSize.height) - corner - pixels;
  if (std::min({corner.x, corner.y, spare.x, spare.y}) < 20) return {};
  if (hangs ? !CanHang(point, metres, ledge) : !CanStand(point, metres)) return {};
  const float slant = hangs ? std::abs(glm::dot(glm::normalize(ledge.across), camera.forward)) : 0;
  return Spot{hangs ? centre - camera.forward * 0.06f : centre, depth - 0.04f - slant * metres.x,
              Point{static_cast<int>(corner.x), static_cast<int>(corner.y)},
              Size{static_cast<int>(pixels.x), static_cast<int>(pixels.y)}};
}

bool Arrangement::IsFree(vec3 from, vec3 way) const {
  return !painting_.GetTracer().Trace(from, way, 1);
}

bool Arrangement::CanStand(vec3 foot, vec2 size) const {
  const Camera& camera = painting_.GetRoom().camera;
  const vec3 side = camera.Right() * (size.x / 2), back = camera.forward * 0.04f, low = foot + up * 0.03f;
  for (const vec3 offset : {side * 0.7f, -side * 0.7f, back, -back}) {
    if (IsFree(low + offset, up * -0.045f) || !IsFree(low + offset, up * (size.y - 0.03f))) return false;
  }
  for (const vec3 from : {low, foot + up * (size.y * 0.6f)}) {
    if (!IsFree(from - side, side * 2.f) || !IsFree(from - back, back * 2.5f)) return false;
  }
  return true;
}

// The wall behind it must be of one piece, with nothing else on it.
bool Arrangement::CanHang(vec3 centre, vec2 size, const Ledge& wall) const {
  const vec3 across = glm::normalize(wall.across), out = glm::normalize(glm::cross(wall.across, wall.along));
  if (glm::dot(out, glm::normalize(painting_.GetRoom().camera.eye - centre)) < 0.55f) return false;
  for (int i = 0; i < 25; ++i) {
    const vec3 point =
        centre + across * (size.x * (i % 5 - 2) * 0.26f) + up * (size.y * (i / 5 - 1.7f) * 0.3f);
    const auto hit = painting_.GetTracer().Trace(point + out * 0.3f, -out, 0.31f);
    if (!hit || hit->distance < 0.298f) return false;
  }
  for (const float side : {-0.5f, -0.2f, 0.2f, 0.5f}) {
    if (!IsFree(centre + out * 0.03f + across * size.x * side - up * size.y * 0.55f, up * size.y * 1.2f))
      return false;
  }
  return true;
}

// Zero for a place that is unfair. Best are those far from other things, and a little behind something.
float Arrangement::Appeal(const Figure& figure, const Spot& spot) const {
  const float seen = SeenShare(figure, spot, nullptr);
  if (seen < leastSeen) return 0;
  float nearest = 210;
  for (const auto& [otherFigure, other] : placed_) {
    const vec2 way = spot.PixelOf(vec2(0.5f)) - other.PixelOf(vec2(0.5f));
    nearest = std::min(nearest, glm::length(way));
    const vec2 reach = vec2(spot.size.width + other.size.width, spot.size.height + other.size.height) / 2.f;
    if (std::abs(way.x) > reach.x || std::abs(way.y) > reach.y) continue;
    if (std::abs(spot.depth - other.depth) < 0.08f || SeenShare(otherFigure, other, &spot) < leastSeen)
      return 0;
  }
  const float contrast = Contrast(figure, spot);
  if (nearest < leastDistance || contrast < leastContrast) return 0;
  return nearest * (seen < 0.95f ? 1.1f : 1) * (IsClearOfBorder(spot.at, spot.size) ? 1 : 0.45f) *
         std::min(1.f, contrast * 3);
}

float Arrangement::SeenShare(const Figure& figure, const Spot& spot, const Spot* newcomer) const {
  const auto isSeen = [&](vec2 share) {
    const vec2 pixel = spot.PixelOf(share);
    const auto hides = [&](const Spot& other) { return other.depth < spot.depth && Covers(other, pixel); };
    return painting_.DepthAt(pixel.x, pixel.y) >= spot.depth && !(newcomer && hides(*newcomer)) &&
           std::ranges::none_of(placed_, hides, &Placed::spot);
  };
  // Things are known by their heads rather than by their feet.
  float seen = 0, all = 0;
  for (const vec2 share : figure.Points()) {
    const float weight = 1.5f - share.y;
    all += weight;
    if (isSeen(share)) seen += weight;
  }
  return seen / all;
}

float Arrangement::Contrast(const Figure& figure, const Spot& spot) const {
  float sum = 0;
  for (const vec2 share : figure.Points()) {
    const vec2 pixel = spot.PixelOf(share);
    sum += glm::distance(ColourOf(painting_.GetPicture().At(pixel.x, pixel.y)), figure.Colour() * 0.75f);
  }
  return sum / figure.Points().size();
}

}  // namespace ContentBuilder
