/*
 * Places coins by drawing random positions until one fits, and draws an opacity for them. Both
 * functions take their numbers from the caller's random generator.
 */
#include "hidden-object/level/rules/HuntCoins.h"

namespace HiddenObject {

using namespace Engine;

std::vector<Vec2> ScatterCoins(int count, float coinSize, Vec2 sceneSize, const Rect& inView,
                               const std::vector<Rect>& hidingPlaces, Random& random) {
  constexpr int kMaxAttemptsPerCoin = 300;
  const Vec2 margin(RoundToInt(sceneSize.x * 0.05f), RoundToInt(sceneSize.y * 0.05f));
  // Limits the centres, not the edges, of the coins. Shrinking the view by half a coin on each
  // side keeps whole coins visible.
  const Rect area =
      Rect{margin.x, margin.y, sceneSize.x - 2 * margin.x, sceneSize.y - 2 * margin.y}.Intersection(
          inView.Grown(-coinSize / 2));
  const auto randomBetween = [&](float lowest, float highest) {
    return random.Between(RoundToInt(lowest), RoundToInt(highest));
  };

  std::vector<Vec2> positions;
  int attemptsForThisCoin = 0;
  while (std::ssize(positions) < count) {
    ++attemptsForThisCoin;
    const Vec2 position{randomBetween(area.x, area.Right()), randomBetween(area.y, area.Top())};
    const auto overlapsCoin = [&](Vec2 other) { return glm::distance(position, other) < coinSize; };
    const auto containsCoin = [&](const Rect& hidingPlace) { return hidingPlace.Contains(position); };
    const bool isHidden = hidingPlaces.empty() || std::ranges::any_of(hidingPlaces, containsCoin);
    const bool isSuitable = isHidden && std::ranges::none_of(positions, overlapsCoin);
    // The 300th position for a coin is accepted even if it overlaps another coin or lies outside
    // the hiding places. Otherwise the loop would never end when there is no room left.
    if (!isSuitable && attemptsForThisCoin < kMaxAttemptsPerCoin) continue;
    positions.push_back(position);
    attemptsForThisCoin = 0;
  }
  return positions;
}

float RandomCoinOpacity(int averageOpacityPercent, Random& random) {
  constexpr int alphaRange = 20, kMinPercent = 20, kMaxPercent = 100;
  // An average of 30 gives 20 to 50 percent, and 95 gives 75 to 100.
  const int minPercent = std::clamp(averageOpacityPercent - alphaRange, kMinPercent, kMaxPercent);
  return static_cast<float>(
             random.Between(minPercent, std::min(averageOpacityPercent + alphaRange, kMaxPercent))) /
         kMaxPercent;
}

}  // namespace HiddenObject
