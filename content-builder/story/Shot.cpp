#include "story/Shot.h"

#include "museum/world/Axes.h"

namespace ContentBuilder::Story {

using namespace Engine;
using Vantorel::Museum::InPicture;

namespace {

constexpr float kAspect = 16 / 9.f;
constexpr Vec3 kFeetToHead{0, 2, 0};
constexpr Vec2 kBody{0.35f, 1.4f};  // from the feet to each side, and up

// Of the picture's width and height, from its middle.
bool IsBehindWords(Vec2 place) {
  constexpr float kTopOfWords = -0.48f, kTopOfPortraits = 0, kSideOfPortraits = 0.58f;
  return place.y < (std::abs(place.x) > kSideOfPortraits ? kTopOfPortraits : kTopOfWords);
}

}  // namespace

Shot::Shot(std::vector<Vec3> people, float padding) : people_(std::move(people)) {
  Vec2 low = InPicture(people_.at(0)), high = low;
  for (const Vec3 feet : people_) {
    low = glm::min(low, InPicture(feet));
    high = glm::max(high, InPicture(feet + kFeetToHead));
  }
  centre_ = (low + high) / 2.f;
  const Vec2 half = (high - low) / 2.f + padding;
  reach_ = std::max(half.y, half.x / kAspect) * Vec2(kAspect, 1);
}

bool Shot::Shows(Vec3 point) const {
  const Vec2 place = (InPicture(point) - centre_) / reach_;
  if (std::max(std::abs(place.x), std::abs(place.y)) > 1 || IsBehindWords(place)) return false;
  return std::ranges::none_of(people_, [point](Vec3 feet) {
    const Vec3 offset = point - feet;
    const Vec2 seen = InPicture(offset);
    return glm::dot(offset, Vantorel::Museum::kViewAxis) > 0 && std::abs(seen.x) < kBody.x && seen.y > 0 &&
           seen.y < kBody.y;
  });
}

float Shot::ShareSeen(const Box& thing) const {
  constexpr int kSteps = 8;
  int seen = 0, all = 0;
  const auto look = [&](Vec3 share) {
    ++all;
    seen += Shows(thing.min + share * thing.Size());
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
