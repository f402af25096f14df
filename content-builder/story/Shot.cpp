#include "story/Shot.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using namespace Engine;
using Vantorel::Museum::InPicture;
using Vantorel::Museum::kViewAxis;

namespace {

constexpr float kAspect = 4 / 3.f;  // of the narrowest screen; wider ones show more at the sides
constexpr Vec3 kFeetToHead{0, 2, 0};
constexpr Vec2 kBody{0.35f, 1.8f};  // from the feet to each side, and up

// In halves of the picture's height, from its middle.
bool IsCovered(Vec2 place) {
  constexpr float kTopOfWords = -0.44f, kTopOfPortraits = 0.16f, kSideOfPortraits = 0.34f;
  constexpr float kFootOfBalances = 0.87f;  // which come at the end
  constexpr Vec2 kCornerOfButton{0.73f, 0.72f};
  return place.y < (std::abs(place.x) > kSideOfPortraits ? kTopOfPortraits : kTopOfWords) ||
         place.y > kFootOfBalances || (place.x > kCornerOfButton.x && place.y > kCornerOfButton.y);
}

// The corners in the picture.
std::pair<Vec2, Vec2> Around(const auto& points) {
  Vec2 low = InPicture(*std::begin(points)), high = low;
  for (const Vec3 point : points) {
    low = glm::min(low, InPicture(point));
    high = glm::max(high, InPicture(point));
  }
  return {low, high};
}

std::vector<Vec3> FeetAndHeads(const std::vector<Vec3>& people) {
  std::vector<Vec3> points = people;
  for (const Vec3 feet : people) points.push_back(feet + kFeetToHead);
  return points;
}

}  // namespace

Shot::Shot(std::vector<Vec3> people, Vec2 centre, float size)
    : people_(std::move(people)), centre_(centre), size_(size) {}

Shot::Shot(std::vector<Vec3> people, float padding) : people_(std::move(people)) {
  const auto [low, high] = Around(FeetAndHeads(people_));
  const Vec2 half = (high - low) / 2.f + padding;
  centre_ = (low + high) / 2.f;
  size_ = std::max(half.y, half.x / kAspect);
}

std::optional<Shot> Shot::Of(const std::vector<Vec3>& people, const Box* thing, float closest) {
  constexpr float kStep = 0.2f, kShift = 0.1f;  // in tiles, and in parts of the picture
  constexpr float kCostOfDistance = 0.3f, kCostOfShift = 0.6f;
  constexpr int kShifts = 8;
  const auto [low, high] = people.empty() ? Around(thing->Corners()) : Around(FeetAndHeads(people));
  const float farthest = people.empty() ? 2 * kFarthest : kFarthest, worthOfThing = people.empty() ? 4 : 2;
  const Vec2 middle = (low + high) / 2.f;
  std::optional<Shot> best;
  float most = std::numeric_limits<float>::lowest();
  for (float size = closest; size <= farthest; size += kStep) {
    for (int i = -kShifts; i <= kShifts; ++i) {
      for (int k = -kShifts; k <= kShifts; ++k) {
        const Vec2 shift = kShift * Vec2(i, k);
        const Shot shot(people, middle + size * shift * Vec2(kAspect, 1), size);
        if (!shot.Shows(people)) continue;
        const float worth = (thing ? worthOfThing * shot.ShareSeen(*thing) : 0) -
                            kCostOfDistance * (size - closest) - kCostOfShift * glm::length(shift);
        if (worth <= most) continue;
        most = worth;
        best = shot;
      }
    }
  }
  return best;
}

Vec3 Shot::Target() const {
  const Vec3 right = glm::normalize(Vec3(kViewAxis.z, 0, -kViewAxis.x));
  return centre_.x * right + centre_.y / InPicture(kUp).y * kUp;
}

bool Shot::Shows(const std::vector<Vec3>& people) const {
  return std::ranges::all_of(people, [this](Vec3 feet) {
    const Vec2 seen = InPicture(feet);
    return IsClear(seen - Vec2(kBody.x, 0)) && IsClear(seen + Vec2(kBody.x, 0)) &&
           IsClear(seen + Vec2(-kBody.x, kBody.y)) && IsClear(seen + kBody);
  });
}

bool Shot::IsClear(Vec2 point) const {
  const Vec2 place = (point - centre_) / size_;
  return std::abs(place.x) <= kAspect && std::abs(place.y) <= 1 && !IsCovered(place);
}

bool Shot::IsHidden(Vec3 point) const {
  return std::ranges::any_of(people_, [point](Vec3 feet) {
    const Vec3 offset = point - feet;
    const Vec2 seen = InPicture(offset);
    return glm::dot(offset, kViewAxis) > 0 && std::abs(seen.x) < kBody.x && seen.y > 0 && seen.y < kBody.y;
  });
}

float Shot::ShareSeen(const Box& thing) const {
  constexpr int kSteps = 6;
  int seen = 0, all = 0;
  const auto look = [&](Vec3 share) {
    const Vec3 point = thing.min + share * thing.Size();
    ++all;
    seen += IsClear(InPicture(point)) && !IsHidden(point);
  };
  // The three sides that face the camera.
  for (int i = 0; i <= kSteps; ++i) {
    for (int k = 0; k <= kSteps; ++k) {
      const float a = static_cast<float>(i) / kSteps, b = static_cast<float>(k) / kSteps;
      for (const Vec3 share : {Vec3(0, a, b), Vec3(a, 1, b), Vec3(a, b, 0)}) look(share);
    }
  }
  return static_cast<float>(seen) / static_cast<float>(all);
}

}  // namespace ContentBuilder::Story
