/*
 * Projects world points onto the screen and computes from their bounding rectangle how large an
 * orthographic view must be. The variants with a camera convert the points with OnScreen, then
 * call the variants for screen positions. These scale the camera's current size, so a result holds
 * for its current direction.
 */
#include "utils/CameraExtensions.h"

#include "engine/space/Snapshot.h"

namespace Zelbrook::Utils::inline Extensions {

using namespace Engine;

namespace {

std::vector<Vec2> OnScreen(const Camera& camera, std::span<const Vec3> points) {
  std::vector<Vec2> pixels;
  for (const Vec3 point : points) pixels.emplace_back(camera.WorldToScreen(point));
  return pixels;
}

}  // namespace

std::shared_ptr<Texture> CameraExtensions::RenderToTexture(const Camera& camera, int width, int height,
                                                           int antiAliasing) {
  const Rect screen = camera.PixelRect();
  // The number of samples only switches antialiasing on or off: 0 and 1 mean off.
  return Snapshot(camera, width ? width : RoundToInt(screen.width),
                  height ? height : RoundToInt(screen.height), antiAliasing > 1);
}

Rect CameraExtensions::BoundsToScreenRect(const Camera& camera, const Box& bounds) {
  return BoundsToScreenRect(OnScreen(camera, bounds.Corners()));
}

float CameraExtensions::BoundsToOrthographicSize(const Camera& camera, const Box& bounds) {
  return BoundsToOrthographicSize(camera.size, camera.PixelRect(), OnScreen(camera, bounds.Corners()));
}

float CameraExtensions::PointCollectionToOrthographicSize(const Camera& camera, std::span<const Vec3> points,
                                                          Vec3& worldCenter, float pointRadius) {
  const std::vector<Vec2> pixels = OnScreen(camera, points);
  worldCenter = points.empty() ? Vec3(0) : points.front();
  // The centre is that of the rectangle on the screen, not the average of the points. Its depth is
  // 0, so it isn't taken from the points.
  if (points.size() > 1) worldCenter = camera.ScreenToWorld({BoundsToScreenRect(pixels).Centre(), 0});
  return PointCollectionToOrthographicSize(camera.size, camera.PixelRect().Size(), pixels, pointRadius);
}

Rect CameraExtensions::BoundsToScreenRect(std::span<const Vec2> screenPointsToEnclose) {
  // Without this, there would be no first point to start from.
  if (screenPointsToEnclose.empty()) return {};
  Vec2 low = screenPointsToEnclose[0], high = low;
  for (const Vec2 point : screenPointsToEnclose) {
    low = glm::min(low, point);
    high = glm::max(high, point);
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

float CameraExtensions::BoundsToOrthographicSize(float orthographicSize, const Rect& pixelRect,
                                                 std::span<const Vec2> screenCorners) {
  const Rect box = BoundsToScreenRect(screenCorners);
  // The larger ratio decides, so that the box fits in both directions. With size 5, a view of 1600
  // x 900 and a box of 1200 x 450 pixels, the ratios are 0.5 and 0.75, which gives 3.75.
  return orthographicSize * std::max(box.height / pixelRect.height, box.width / pixelRect.width);
}

float CameraExtensions::PointCollectionToOrthographicSize(float orthographicSize, Vec2 screenSize,
                                                          std::span<const Vec2> screenPoints,
                                                          float pointRadius) {
  constexpr float sizeForOnePoint = 5;
  // A single point has no extent to measure, so its size is fixed and pointRadius is ignored.
  if (screenPoints.size() < 2) return screenPoints.empty() ? 0 : sizeForOnePoint;
  const Rect box = BoundsToScreenRect(screenPoints);
  // The screen's height shows twice the orthographic size, so this factor turns full pixel lengths
  // into half lengths in world units. With size 5, a screen of 1000 x 500, a box of 800 x 200 and
  // radius 1, the halves are 9 and 3. The width needs 9 * 500 / 1000 = 4.5, which is the result.
  const Vec2 halfSize = pointRadius + orthographicSize / screenSize.y * box.Size();
  return std::max(halfSize.y, halfSize.x * screenSize.y / screenSize.x);
}

}  // namespace Zelbrook::Utils::inline Extensions
