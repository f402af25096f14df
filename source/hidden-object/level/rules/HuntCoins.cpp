#include "hidden-object/level/rules/HuntCoins.h"

namespace HiddenObject {

using namespace Engine;

std::vector<Vec2> ScatterCoins(int count, float coinSize, Vec2 sceneSize, const Rect& inView,
                               const std::vector<Rect>& nooks, Random& random) {
  constexpr int kTries = 300;
  const Vec2 margin(RoundToInt(sceneSize.x * 0.05f), RoundToInt(sceneSize.y * 0.05f));
  const Rect area =
      Rect{margin.x, margin.y, sceneSize.x - 2 * margin.x, sceneSize.y - 2 * margin.y}.Intersection(
          inView.Grown(-coinSize / 2));
  const auto between = [&](float low, float high) {
    return random.Between(RoundToInt(low), RoundToInt(high));
  };

  std::vector<Vec2> places;
  for (int tries = 1; std::ssize(places) < count; ++tries) {
    const Vec2 place{between(area.x, area.Right()), between(area.y, area.Top())};
    const auto touches = [&](Vec2 other) { return glm::distance(place, other) < coinSize; };
    const auto holds = [&](const Rect& nook) { return nook.Contains(place); };
    const bool isTucked = nooks.empty() || std::ranges::any_of(nooks, holds);
    if (tries < kTries && (!isTucked || std::ranges::any_of(places, touches))) continue;
    places.push_back(place);
    tries = 0;
  }
  return places;
}

float CoinAlpha(int percent, Random& random) {
  constexpr int alphaRange = 20, kFaintest = 20, kOpaque = 100;
  const int low = std::clamp(percent - alphaRange, kFaintest, kOpaque);
  return static_cast<float>(random.Between(low, std::min(percent + alphaRange, kOpaque))) / kOpaque;
}

}  // namespace HiddenObject
