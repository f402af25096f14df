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
  const Vec2 middle = ScreenOffset(feet);
  return {middle - Vec2(body.x, 0), middle + Vec2(body.x, 0), middle + Vec2(-body.x, body.y), middle + body};
}

// Returns the lower left and the upper right corner of the area that contains these points on the screen.
std::pair<Vec2, Vec2> ScreenBounds(const auto& points) {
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

// Returns the fraction of points for which `isCounted` returns true. The points are evenly spread over the
// three sides of the box that face the camera.
float FractionOfPoints(const Box& object, const auto& isCounted) {
  constexpr int kSteps = 6;
  int counted = 0, all = 0;
  for (int i = 0; i <= kSteps; ++i) {
    for (int k = 0; k <= kSteps; ++k) {
      const float a = static_cast<float>(i) / kSteps, b = static_cast<float>(k) / kSteps;
      for (const Vec3 fraction : {Vec3(0, a, b), Vec3(a, 1, b), Vec3(a, b, 0)}) {
        counted += isCounted(object.min + fraction * object.Size());
        ++all;
      }
    }
  }
  return static_cast<float>(counted) / static_cast<float>(all);
}

constexpr float kInfinity = std::numeric_limits<float>::infinity();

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
      motif.people.empty() ? ScreenBounds(motif.object->Corners()) : ScreenBounds(FeetAndHeads(motif.people));
  return (low + high) / 2.f;
}

// How much the rating of a shot depends on its properties.
struct Weights {
  float costOfSize, worthOfObject, costOfShift, allowedOutside, costOfCutCharacter;
};

// Characters should be near the middle of the view, between the portraits. An object alone may be further
// away from it, above the portraits.
Weights WeightsFor(const Motif& motif) {
  Weights weights = motif.PrefersFaces()              ? Weights{3.5f, 1, 1.5f, 0.15f, 0.5f}
                    : !motif.people.empty()           ? Weights{1.8f, 2, 1.5f, 0.15f, 0.5f}
                    : motif.overlay == Overlay::Looks ? Weights{0.9f, 4, 0.7f, 0.05f, 1.3f}
                                                      : Weights{0.55f, 4, 0.7f, 0.15f, 0.5f};
  weights.worthOfObject *= motif.wantedFraction / Motif::kFractionIfNew;
  return weights;
}

float CostOfCoveredOutline(const Motif& motif) {
  constexpr float kChoice = 12, kNewObject = 9, kKnownObject = 5, kSurroundings = 3;
  if (motif.overlay == Overlay::Looks) return kChoice;
  if (motif.ShowsNewObject()) return kNewObject;
  return motif.object ? kKnownObject : kSurroundings;
}

}  // namespace

Shot::Shot(std::vector<Vec3> people, Vec2 centre, float size)
    : people_(std::move(people)), centre_(centre), size_(size) {}

Shot::Shot(std::vector<Vec3> people, float padding) : people_(std::move(people)) {
  constexpr float kOnlyFaces = 0.7f;
  const auto [low, high] = ScreenBounds(FeetAndHeads(people_));
  const Vec2 half = (high - low) / 2.f + padding;
  centre_ = (low + high) / 2.f;
  size_ = std::max({half.y, half.x / kNarrowestAspect, padding < kOnlyFaces ? 0 : kSmallestSize});
}

std::optional<Shot> Shot::FindBest(const Motif& motif, const MuseumSurvey& survey) {
  constexpr float kStep = 0.2f, kShift = 0.05f;  // in tiles, and as a fraction of the shot's size
  constexpr float kLargestSizeForObject = 8.8f, kLargestSizeForChoice = 5.2f;
  constexpr float kMostCoveredOutline = 0.04f;
  constexpr int kShifts = 16;
  const Vec2 middle = MiddleOf(motif);
  // If characters look at a large object, the camera stays near enough to recognise them.
  const float largestSize = !motif.people.empty()             ? kLargestSizeForDistance
                            : motif.overlay == Overlay::Looks ? kLargestSizeForChoice
                                                              : kLargestSizeForObject;
  std::optional<Shot> best;
  float bestRating = std::numeric_limits<float>::lowest();
  for (float size = survey.closest; size <= largestSize; size += kStep) {
    const bool showsOutline =
        best && (!motif.ShowsNewObject() || !motif.outline ||
                 best->CoveredFraction(*motif.outline, motif.overlay) < kMostCoveredOutline);
    const bool showsEnough =
        showsOutline && (!motif.object || best->VisibleFraction(*motif.object) >= motif.wantedFraction);
    if (!motif.people.empty() && size > kLargestSize && showsEnough) break;
    for (int i = -kShifts; i <= kShifts; ++i) {
      for (int k = -kShifts; k <= kShifts; ++k) {
        const Shot shot(motif.people, middle + size * kShift * Vec2(i, k) * Vec2(kNarrowestAspect, 1), size);
        const auto rating = shot.Rate(motif, middle, survey, bestRating);
        if (!rating) continue;
        bestRating = *rating;
        best = shot;
      }
    }
  }
  return best;
}

Shot Shot::FindBestBetweenTasks(Vec2 middle, const std::vector<ImportantArea>& areas,
                                const std::vector<Vec3>& people) {
  constexpr float kSmallestRoomSize = 4.4f, kStep = 0.2f;  // in tiles
  constexpr float kCostOfSize = 0.3f, kCostOfShift = 0.25f, kCostOfCut = 12, kCostOfCutPerson = 2;
  constexpr int kSizes = 8, kShifts = 20;
  Shot best({}, middle, kSmallestRoomSize);
  ForEachStep(kSizes, kShifts, kStep, [&, least = kInfinity](float further, Vec2 shift) mutable {
    const Shot shot({}, middle + shift, kSmallestRoomSize + further);
    float cost = kCostOfShift * glm::length(shift) + kCostOfSize * further;
    for (const Vec3 feet : people) cost += shot.CutsOff(feet, Overlay::Buttons) ? kCostOfCutPerson : 0;
    for (const auto& [outline, rating] : areas) {
      if (cost < least) cost += kCostOfCut * rating * shot.CoveredFraction(outline, Overlay::Buttons);
    }
    if (cost < least) least = cost, best = shot;
  });
  return best;
}

std::optional<float> Shot::Rate(const Motif& motif, const MuseumSurvey& survey) const {
  return Rate(motif, MiddleOf(motif), survey, std::numeric_limits<float>::lowest());
}

std::optional<float> Shot::Rate(const Motif& motif, Vec2 middle, const MuseumSurvey& survey,
                                float least) const {
  constexpr float kCostOfHiddenBystander = 0.6f, kCostOfOutside = 8, kCostOfMissingFraction = 4;
  const Weights weights = WeightsFor(motif);
  const bool isChoice = motif.overlay == Overlay::Looks;
  const float bestHeight = isChoice ? (BottomOfFreeArea(Overlay::Looks) + kTopOfFreeArea) / 2 : 0;
  const Vec2 shift = (ToScreen(middle) - Vec2(0, bestHeight)) / Vec2(kNarrowestAspect, 1);
  float rating = weights.worthOfObject - weights.costOfSize * (size_ - survey.closest) -
                 weights.costOfShift * glm::length(shift);
  if (rating <= least || !ShowsAll(motif.people)) return std::nullopt;

  // While the player chooses a look, the painted outline of the object has to be visible. Its bounding box
  // doesn't matter, because it contains much empty space.
  const bool usesBox = motif.object && !(isChoice && motif.outline);
  const float visible = usesBox ? VisibleFraction(*motif.object, motif.overlay) : 1;
  rating -= weights.worthOfObject * (1 - visible) +
            kCostOfMissingFraction * std::max(motif.wantedFraction - visible, 0.f);
  if (rating <= least) return std::nullopt;

  if (motif.outline) rating -= CostOfCoveredOutline(motif) * CoveredFraction(*motif.outline, motif.overlay);
  if (rating <= least) return std::nullopt;

  const float outside = FractionOutsideRooms(survey.rooms, motif.overlay);
  rating -= kCostOfOutside * std::max(outside - weights.allowedOutside, 0.f);
  for (const Vec3 other : motif.others)
    rating -= CutsOff(other, motif.overlay) ? weights.costOfCutCharacter : 0;
  for (const Vec3 bystander : motif.bystanders)
    rating -= IsHiddenByLooks(bystander) ? kCostOfHiddenBystander : 0;
  return rating > least ? std::optional(rating) : std::nullopt;
}

Shot Shot::Raised() const {
  constexpr float kLargestShift = 0.2f;  // fraction of the shot's size
  constexpr float kAboveHead = 0.06f;
  float lowest = centre_.y - kLargestShift * size_;
  for (const Vec3 feet : people_)
    lowest = std::max(lowest, ScreenOffset(feet).y + kBody.y + kAboveHead - size_);
  return Shot(people_, {centre_.x, lowest}, size_);
}

Shot Shot::WithoutCutHeads(const std::vector<Vec3>& others) const {
  constexpr float kStep = 0.06f, kCostOfSize = 1.5f, kCostOfCut = 2;
  constexpr int kSteps = 6;
  Shot best = *this;
  ForEachStep(kSteps, kSteps, kStep, [&, least = kInfinity](float growth, Vec2 shift) mutable {
    const Shot shot(people_, centre_ + size_ * shift, size_ * (1 + growth));
    const auto cut =
        std::ranges::count_if(others, [&](Vec3 feet) { return shot.CutsHead(feet); }) +
        std::ranges::count_if(people_, [&](Vec3 feet) { return !shot.IsVisibleOnMostScreens(feet); });
    const float cost = glm::length(shift) + kCostOfSize * growth + kCostOfCut * static_cast<float>(cut);
    if (cost < least && shot.ContainsAll(people_)) least = cost, best = shot;
  });
  return best;
}

float Shot::DistanceTo(const Shot& other) const {
  const float size = std::min(size_, other.size_);
  return (glm::distance(centre_, other.centre_) + std::abs(size_ - other.size_)) / size;
}

bool Shot::ContainsAll(const std::vector<Vec3>& people) const {
  return std::ranges::all_of(people, [this](Vec3 feet) {
    return std::ranges::all_of(CornersOf(feet), [this](Vec2 corner) {
      const Vec2 position = glm::abs(ToScreen(corner));
      return position.x < kNarrowestAspect && position.y < 1;
    });
  });
}

Vec3 Shot::Target() const {
  return centre_.x * kViewRight + centre_.y / ScreenOffset(kUp).y * kUp;
}

bool Shot::ShowsAll(const std::vector<Vec3>& people) const {
  // On the narrowest screen, portraits may cover the characters' arms and legs.
  constexpr Vec2 kWaist{0, 0.8f}, kHeadAndChest{0.2f, kBody.y - kWaist.y};
  return std::ranges::all_of(people, [&](Vec3 feet) {
    return IsVisibleOnMostScreens(feet) &&
           std::ranges::all_of(CornersOf(feet, kHeadAndChest), [&](Vec2 corner) {
             return IsUncovered(ToScreen(corner + kWaist), Overlay::Dialogue, kNarrowestAspect);
           });
  });
}

bool Shot::IsVisibleOnMostScreens(Vec3 feet) const {
  return std::ranges::all_of(CornersOf(feet),
                             [&](Vec2 corner) { return IsUncovered(ToScreen(corner), Overlay::Dialogue); });
}

// Tests points in the upper part of the outline, without its corners, which are usually empty. While
// characters talk, most of these points are near the top of the object. Except between two tasks, a little
// space above the object has to be visible, too.
float Shot::CoveredFraction(const Rect& outline, Overlay overlay) const {
  constexpr int kSteps = 8;
  constexpr float kCorner = 0.15f, kRoomAbove = 0.06f;
  const float upperPart = overlay == Overlay::Dialogue ? 0.6f : 0.9f;  // text covers the lower end anyway
  int covered = 0;
  for (int i = 0; i < kSteps; ++i) {
    for (int k = 0; k < kSteps; ++k) {
      const float across = Mix(kCorner, 1 - kCorner, static_cast<float>(i) / (kSteps - 1)),
                  fraction = static_cast<float>(k) / (kSteps - 1),
                  down = (overlay == Overlay::Dialogue ? upperPart * fraction * fraction
                                                       : upperPart * fraction) -
                         (overlay == Overlay::Buttons ? 0 : kRoomAbove);
      const Vec2 point(outline.x + across * outline.width, outline.Top() - down * outline.height);
      covered += !IsUncovered(ToScreen(point), overlay);
    }
  }
  return static_cast<float>(covered) / (kSteps * kSteps);
}

float Shot::HiddenFraction(const Box& object) const {
  return FractionOfPoints(object, [this](Vec3 point) { return IsHiddenByCharacters(point); });
}

bool Shot::CutsOff(Vec3 feet, Overlay overlay) const {
  const auto corners = CornersOf(feet);
  // If no text is on the screen, the whole character should be visible.
  if (overlay != Overlay::Dialogue)
    return !std::ranges::all_of(corners, [&](Vec2 corner) { return IsUncovered(ToScreen(corner), overlay); });
  return std::ranges::any_of(std::array{kNarrowestAspect, kUsualAspect}, [&](float aspect) {
    const auto seen = std::ranges::count_if(
        corners, [&](Vec2 corner) { return IsUncovered(ToScreen(corner), overlay, aspect); });
    return seen > 0 && seen < std::ssize(corners);
  });
}

bool Shot::CutsHead(Vec3 feet) const {
  constexpr Vec2 kChin{0.35f, 1.1f}, kHair{0.35f, 2};
  const Vec2 seen = ScreenOffset(feet), low = ToScreen(seen + kChin * Vec2(-1, 1)),
             high = ToScreen(seen + kHair);
  return std::ranges::any_of(std::array{kNarrowestAspect, kUsualAspect}, [&](float aspect) {
    const bool isOutside = low.x > aspect || high.x < -aspect || low.y > 1 || high.y < -1;
    const bool isInside = low.x > -aspect && high.x < aspect && low.y > -1 && high.y < 1;
    return !isOutside && !isInside;
  });
}

bool Shot::IsHiddenByLooks(Vec3 feet) const {
  const Vec2 waist = ToScreen(ScreenOffset(feet) + Vec2(0, kBody.y / 2));
  return std::abs(waist.x) < kUsualAspect && waist.y > -1 && waist.y < BottomOfFreeArea(Overlay::Looks);
}

float Shot::FractionOutsideRooms(const std::vector<Box>& rooms, Overlay overlay) const {
  constexpr int kColumns = 11, kRows = 7;
  constexpr float kFarAway = 100;
  // The area behind the text of a dialogue doesn't count. The area behind the list of looks does, because
  // this list soon disappears.
  const Vec2 low(-kUsualAspect, overlay == Overlay::Dialogue ? BottomOfFreeArea(overlay) : -1),
      high(kUsualAspect, 1);
  int outside = 0;
  for (int i = 0; i < kColumns; ++i) {
    for (int k = 0; k < kRows; ++k) {
      const Vec2 position = low + (high - low) * (Vec2(i, k) + 0.5f) / Vec2(kColumns, kRows);
      const Shot there({}, centre_ + position * size_, size_);
      const Ray lineOfSight{there.Target() - kFarAway * kViewAxis, kViewAxis};
      outside += std::ranges::none_of(
          rooms, [&](const Box& room) { return lineOfSight.DistanceTo(room).has_value(); });
    }
  }
  return static_cast<float>(outside) / (kColumns * kRows);
}

bool Shot::IsHiddenByCharacters(Vec3 point) const {
  return std::ranges::any_of(people_, [point](Vec3 feet) {
    const Vec3 offset = point - feet;
    const Vec2 seen = ScreenOffset(offset);
    // Point of the body that is at the same height on the screen.
    const Vec3 pointOfBody = seen.y / ScreenOffset(kUp).y * kUp;
    return glm::dot(offset - pointOfBody, kViewAxis) > 0 && std::abs(seen.x) < kBody.x && seen.y > 0 &&
           seen.y < kBody.y;
  });
}

float Shot::VisibleFraction(const Box& object, Overlay overlay) const {
  return FractionOfPoints(object, [&](Vec3 point) {
    return IsUncovered(ToScreen(ScreenOffset(point)), overlay) && !IsHiddenByCharacters(point);
  });
}

}  // namespace ContentBuilder::Story
