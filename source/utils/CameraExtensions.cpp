#include "utils/CameraExtensions.h"

namespace Zelbrook::Utils::inline Extensions {

using namespace Engine;

Rect CameraExtensions::BoundsToScreenRect(std::span<const Vec2> screenPoints) {
  if (screenPoints.empty()) return {};
  Vec2 low = screenPoints[0], high = low;
  for (const Vec2 point : screenPoints) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float CameraExtensions::BoundsToOrthographicSize(float orthographicSize, const Rect& pixelRect,
                                                 std::span<const Vec2> screenCorners) {
  const Rect box = BoundsToScreenRect(screenCorners);
  return orthographicSize * std::max(box.height / pixelRect.height, box.width / pixelRect.width);
}

float CameraExtensions::PointCollectionToOrthographicSize(float orthographicSize, Vec2 screenSize,
                                                          std::span<const Vec2> screenPoints,
                                                          float pointRadius) {
  constexpr float sizeForOnePoint = 5;
  if (screenPoints.size() < 2) return screenPoints.empty() ? 0 : sizeForOnePoint;
  const Rect box = BoundsToScreenRect(screenPoints);
  const Vec2 halfSize = pointRadius + orthographicSize / screenSize.y * box.Size();
  return std::max(halfSize.y, halfSize.x * screenSize.y / screenSize.x);
}

}  // namespace Zelbrook::Utils::inline Extensions
