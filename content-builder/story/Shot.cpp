#include "story/Shot.h"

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

std::array<Vec2, 4> CornersOf(Vec3 feet, Vec2 body = kBody) {
  const Vec2 seen = ScreenOffset(feet);
  return {seen - Vec2(body.x, 0), seen + Vec2(body.x, 0), seen + Vec2(-body.x, body.y), seen + body};
}

// Returns the lower left and the upper right corner of the area that contains these points on the screen.
std::pair<Vec2, Vec2> Around(const auto& points) {
  Vec2 low = ScreenOffset(*std::begin(points)), high = low;
  for (const Vec3 point : points) {
    low = glm::min(low, ScreenOffset(point));
    high = glm::max(high, ScreenOffset(point));
  }
  return {low, high};
}

std::vector<Vec3> FeetAndHeads(const std::vector<Vec3>& people) {
  std::vector<Vec3> points = people;
  for (const Vec3 feet : people) points.push_back(feet + kFeetToHead);
  return points;
}

// Returns the fraction of points for which `isMeant` returns true. The points are evenly spread over the
// three sides of the box that face the camera.
float ShareOf(const Box& thing, const auto& isMeant) {
  constexpr int kSteps = 6;
  int meant = 0, all = 0;
  for (int i = 0; i <= kSteps; ++i) {
    for (int k = 0; k <= kSteps; ++k) {
      const float a = static_cast<float>(i) / kSteps, b = static_cast<float>(k) / kSteps;
      for (const Vec3 share : {Vec3(0, a, b), Vec3(a, 1, b), Vec3(a, b, 0)}) {
        meant += isMeant(thing.min + share * thing.Size());
        ++all;
      }
    }
  }
  return static_cast<float>(meant) / static_cast<float>(all);
}

constexpr float kEndless = std::numeric_limits<float>::infinity();

// Calls `visit` with many small changes to a shot: how much larger it gets, in up to `sizes` steps, and how
// far it is moved, by up to `shifts` steps in each direction.
void ForEachStep(int sizes, int shifts, float step, auto visit) {
  for (int growth = 0; growth <= sizes; ++growth) {
    for (int i = -shifts; i <= shifts; ++i) {
      for (int k = -shifts; k <= shifts; ++k) visit(step * static_cast<float>(growth), step * Vec2(i, k));
    }
  }
}

Vec2 MiddleOf(const Motif& motif) {
  const auto [low, high] =
      motif.people.empty() ? Around(motif.thing->Corners()) : Around(FeetAndHeads(motif.people));
  return (low + high) / 2.f;
}

}  // namespace

Shot::Shot(std::vector<Vec3> people, Vec2 centre, float size)
    : people_(std::move(people)), centre_(centre), size_(size) {}

Shot::Shot(std::vector<Vec3> people, float padding) : people_(std::move(people)) {
  constexpr float kOnlyFaces = 0.7f;
  const auto [low, high] = Around(FeetAndHeads(people_));
  const Vec2 half = (high - low) / 2.f + padding;
  centre_ = (low + high) / 2.f;
  size_ = std::max({half.y, half.x / kAspect, padding < kOnlyFaces ? 0 : kNearest});
}

std::optional<Shot> Shot::Of(const Motif& motif, const Ground& ground) {
  constexpr float kStep = 0.2f, kShift = 0.05f;  // in tiles, and as a fraction of the shot's size
  constexpr float kFarthestFromThing = 8.8f, kFarthestFromLooks = 5.2f;
  constexpr float kHardlyCut = 0.04f;
  constexpr int kShifts = 16;
  const Vec2 middle = MiddleOf(motif);
  // If characters look at a large object, the camera stays near enough to recognise them.
  const float farthest = !motif.people.empty()         ? kFarthestOfAll
                         : motif.cover == Cover::Looks ? kFarthestFromLooks
                                                       : kFarthestFromThing;
  std::optional<Shot> best;
  float most = std::numeric_limits<float>::lowest();
  for (float size = ground.closest; size <= farthest; size += kStep) {
    const bool isWhole = best && (!motif.IsOfNews() || !motif.outline ||
                                  best->ShareCut(*motif.outline, motif.cover) < kHardlyCut);
    const bool isEnough = isWhole && (!motif.thing || best->ShareSeen(*motif.thing) >= motif.enough);
    if (!motif.people.empty() && size > kFarthest && isEnough) break;
    for (int i = -kShifts; i <= kShifts; ++i) {
      for (int k = -kShifts; k <= kShifts; ++k) {
        const Shot shot(motif.people, middle + size * kShift * Vec2(i, k) * Vec2(kAspect, 1), size);
        const auto worth = shot.Worth(motif, middle, ground, most);
        if (!worth) continue;
        most = *worth;
        best = shot;
      }
    }
  }
  return best;
}

Shot Shot::AtRest(Vec2 middle, const std::vector<Sight>& sights, const std::vector<Vec3>& people) {
  constexpr float kNearest = 4.4f, kStep = 0.2f;  // in tiles
  constexpr float kCostOfSize = 0.3f, kCostOfShift = 0.25f, kCostOfCut = 12, kCostOfCutPerson = 2;
  constexpr int kSizes = 8, kShifts = 20;
  Shot best({}, middle, kNearest);
  ForEachStep(kSizes, kShifts, kStep, [&, least = kEndless](float further, Vec2 shift) mutable {
    const Shot shot({}, middle + shift, kNearest + further);
    float cost = kCostOfShift * glm::length(shift) + kCostOfSize * further;
    for (const Vec3 feet : people) cost += shot.Cuts(feet, Cover::Buttons) ? kCostOfCutPerson : 0;
    for (const auto& [outline, worth] : sights) {
      if (cost < least) cost += kCostOfCut * worth * shot.ShareCut(outline, Cover::Buttons);
    }
    if (cost < least) least = cost, best = shot;
  });
  return best;
}

std::optional<float> Shot::Worth(const Motif& motif, const Ground& ground) const {
  return Worth(motif, MiddleOf(motif), ground, std::numeric_limits<float>::lowest());
}

std::optional<float> Shot::Worth(const Motif& motif, Vec2 middle, const Ground& ground, float least) const {
  constexpr float kCostOfHiding = 0.6f, kCostOfCutLook = 12, kCostOfOutside = 8, kCostOfLack = 4,
                  kCostOfCutNews = 9, kCostOfCutThing = 5, kCostOfCutSurroundings = 3;
  struct Weights {
    float costOfDistance, worthOfThing, costOfShift, muchOutside, costOfCut;
  };
  // Weights for the different kinds of motifs. Characters should be near the middle, between the portraits.
  // An object alone may be further away from it, above the portraits.
  const bool isOfChange = motif.cover == Cover::Looks;
  auto [costOfDistance, worthOfThing, costOfShift, muchOutside, costOfCut] =
      motif.IsOfFaces()       ? Weights{3.5f, 1, 1.5f, 0.15f, 0.5f}
      : !motif.people.empty() ? Weights{1.8f, 2, 1.5f, 0.15f, 0.5f}
      : isOfChange            ? Weights{0.9f, 4, 0.7f, 0.05f, 1.3f}
                              : Weights{0.55f, 4, 0.7f, 0.15f, 0.5f};
  worthOfThing *= motif.enough / Motif::kMost;
  const float height = isOfChange ? (FootOfSight(Cover::Looks) + kTopOfSight) / 2 : 0;
  const Vec2 shift = (PlaceOf(middle) - Vec2(0, height)) / Vec2(kAspect, 1);
  float worth = worthOfThing - costOfDistance * (size_ - ground.closest) - costOfShift * glm::length(shift);
  if (worth <= least || !Shows(motif.people)) return std::nullopt;
  // While the player chooses a look, the painted outline of the object has to be visible. Its bounding box
  // doesn't matter, because it contains much empty space.
  const bool isPainted = isOfChange && motif.outline;
  const float seen = motif.thing && !isPainted ? ShareSeen(*motif.thing, motif.cover) : 1;
  worth -= worthOfThing * (1 - seen) + kCostOfLack * std::max(motif.enough - seen, 0.f);
  if (worth <= least) return std::nullopt;
  if (motif.outline)
    worth -= (isPainted          ? kCostOfCutLook
              : motif.IsOfNews() ? kCostOfCutNews
              : motif.thing      ? kCostOfCutThing
                                 : kCostOfCutSurroundings) *
             ShareCut(*motif.outline, motif.cover);
  if (worth <= least) return std::nullopt;
  worth -= kCostOfOutside * std::max(ShareOutside(ground.rooms, motif.cover) - muchOutside, 0.f);
  for (const Vec3 other : motif.others) worth -= Cuts(other, motif.cover) ? costOfCut : 0;
  for (const Vec3 bystander : motif.bystanders) worth -= IsBehindLooks(bystander) ? kCostOfHiding : 0;
  return worth > least ? std::optional(worth) : std::nullopt;
}

Shot Shot::Raised() const {
  constexpr float kShare = 0.2f;  // fraction of the shot's size
  constexpr float kAboveHead = 0.06f;
  float lowest = centre_.y - kShare * size_;
  for (const Vec3 feet : people_)
    lowest = std::max(lowest, ScreenOffset(feet).y + kBody.y + kAboveHead - size_);
  return Shot(people_, {centre_.x, lowest}, size_);
}

Shot Shot::WithoutCutHeads(const std::vector<Vec3>& others) const {
  constexpr float kStep = 0.06f, kCostOfSize = 1.5f, kCostOfCut = 2;
  constexpr int kSteps = 6;
  Shot best = *this;
  ForEachStep(kSteps, kSteps, kStep, [&, least = kEndless](float growth, Vec2 shift) mutable {
    const Shot shot(people_, centre_ + size_ * shift, size_ * (1 + growth));
    const auto cut =
        std::ranges::count_if(others, [&](Vec3 feet) { return shot.CutsHead(feet); }) +
        std::ranges::count_if(people_, [&](Vec3 feet) { return !shot.ShowsOnMostScreens(feet); });
    const float cost = glm::length(shift) + kCostOfSize * growth + kCostOfCut * static_cast<float>(cut);
    if (cost < least && shot.Frames(people_)) least = cost, best = shot;
  });
  return best;
}

float Shot::WayFrom(const Shot& other) const {
  const float size = std::min(size_, other.size_);
  return (glm::distance(centre_, other.centre_) + std::abs(size_ - other.size_)) / size;
}

bool Shot::Frames(const std::vector<Vec3>& people) const {
  return std::ranges::all_of(people, [this](Vec3 feet) {
    return std::ranges::all_of(CornersOf(feet), [this](Vec2 corner) {
      const Vec2 place = glm::abs(PlaceOf(corner));
      return place.x < kAspect && place.y < 1;
    });
  });
}

Vec3 Shot::Target() const {
  return centre_.x * kViewRight + centre_.y / ScreenOffset(kUp).y * kUp;
}

bool Shot::Shows(const std::vector<Vec3>& people) const {
  // On the narrowest screen, portraits may cover the characters' arms and legs.
  constexpr Vec2 kWaist{0, 0.8f}, kHeadAndChest{0.2f, kBody.y - kWaist.y};
  return std::ranges::all_of(people, [&](Vec3 feet) {
    return ShowsOnMostScreens(feet) && std::ranges::all_of(CornersOf(feet, kHeadAndChest), [&](Vec2 corner) {
             return IsInSight(PlaceOf(corner + kWaist), Cover::Words, kAspect);
           });
  });
}

bool Shot::ShowsOnMostScreens(Vec3 feet) const {
  return std::ranges::all_of(CornersOf(feet),
                             [&](Vec2 corner) { return IsInSight(PlaceOf(corner), Cover::Words); });
}

// Tests points in the upper part of the outline, without its corners, which are usually empty. While
// characters talk, most of these points are near the top of the object. Except between two tasks, a little
// space above the object has to be visible, too.
float Shot::ShareCut(const Rect& outline, Cover cover) const {
  constexpr int kSteps = 8;
  constexpr float kCorner = 0.15f, kRoomAbove = 0.06f;
  const float part = cover == Cover::Words ? 0.6f : 0.9f;  // text covers the lower end anyway
  int cut = 0;
  for (int i = 0; i < kSteps; ++i) {
    for (int k = 0; k < kSteps; ++k) {
      const float across = Mix(kCorner, 1 - kCorner, static_cast<float>(i) / (kSteps - 1)),
                  share = static_cast<float>(k) / (kSteps - 1),
                  down = (cover == Cover::Words ? part * share * share : part * share) -
                         (cover == Cover::Buttons ? 0 : kRoomAbove);
      const Vec2 point(outline.x + across * outline.width, outline.Top() - down * outline.height);
      cut += !IsInSight(PlaceOf(point), cover);
    }
  }
  return static_cast<float>(cut) / (kSteps * kSteps);
}

float Shot::ShareHidden(const Box& thing) const {
  return ShareOf(thing, [this](Vec3 point) { return IsHidden(point); });
}

bool Shot::Cuts(Vec3 feet, Cover cover) const {
  const auto corners = CornersOf(feet);
  // If no text is on the screen, the whole character should be visible.
  if (cover != Cover::Words)
    return !std::ranges::all_of(corners, [&](Vec2 corner) { return IsInSight(PlaceOf(corner), cover); });
  return std::ranges::any_of(std::array{kAspect, kWideAspect}, [&](float aspect) {
    const auto seen = std::ranges::count_if(
        corners, [&](Vec2 corner) { return IsInSight(PlaceOf(corner), cover, aspect); });
    return seen > 0 && seen < std::ssize(corners);
  });
}

bool Shot::CutsHead(Vec3 feet) const {
  constexpr Vec2 kChin{0.35f, 1.1f}, kHair{0.35f, 2};
  const Vec2 seen = ScreenOffset(feet), low = PlaceOf(seen + kChin * Vec2(-1, 1)),
             high = PlaceOf(seen + kHair);
  return std::ranges::any_of(std::array{kAspect, kWideAspect}, [&](float aspect) {
    const bool isOutside = low.x > aspect || high.x < -aspect || low.y > 1 || high.y < -1;
    const bool isInside = low.x > -aspect && high.x < aspect && low.y > -1 && high.y < 1;
    return !isOutside && !isInside;
  });
}

bool Shot::IsBehindLooks(Vec3 feet) const {
  const Vec2 waist = PlaceOf(ScreenOffset(feet) + Vec2(0, kBody.y / 2));
  return std::abs(waist.x) < kWideAspect && waist.y > -1 && waist.y < FootOfSight(Cover::Looks);
}

float Shot::ShareOutside(const std::vector<Box>& rooms, Cover cover) const {
  constexpr int kColumns = 11, kRows = 7;
  constexpr float kFarAway = 100;
  // The area behind the text of a dialogue doesn't count. The area behind the list of looks does, because
  // this list soon disappears.
  const Vec2 low(-kWideAspect, cover == Cover::Words ? FootOfSight(cover) : -1), high(kWideAspect, 1);
  int outside = 0;
  for (int i = 0; i < kColumns; ++i) {
    for (int k = 0; k < kRows; ++k) {
      const Vec2 place = low + (high - low) * (Vec2(i, k) + 0.5f) / Vec2(kColumns, kRows);
      const Shot there({}, centre_ + place * size_, size_);
      const Ray sight{there.Target() - kFarAway * kViewAxis, kViewAxis};
      outside +=
          std::ranges::none_of(rooms, [&](const Box& room) { return sight.DistanceTo(room).has_value(); });
    }
  }
  return static_cast<float>(outside) / (kColumns * kRows);
}

bool Shot::IsHidden(Vec3 point) const {
  return std::ranges::any_of(people_, [point](Vec3 feet) {
    const Vec3 offset = point - feet;
    const Vec2 seen = ScreenOffset(offset);
    // Point of the body that is at the same height on the screen.
    const Vec3 partBefore = seen.y / ScreenOffset(kUp).y * kUp;
    return glm::dot(offset - partBefore, kViewAxis) > 0 && std::abs(seen.x) < kBody.x && seen.y > 0 &&
           seen.y < kBody.y;
  });
}

float Shot::ShareSeen(const Box& thing, Cover cover) const {
  return ShareOf(
      thing, [&](Vec3 point) { return IsInSight(PlaceOf(ScreenOffset(point)), cover) && !IsHidden(point); });
}

}  // namespace ContentBuilder::Story
