#pragma once

#include <span>

#include "engine/render/Texture.h"
#include "engine/space/Camera.h"

namespace Zelbrook::Utils::inline Extensions {

// How large an orthographic camera's view must be to frame something, worked out from where its points are on
// the screen now. An orthographic size is half the height of the view in world units.
class CameraExtensions {
 public:
  // What the camera sees now; none without a window. A width or height of 0 is the screen's.
  static std::shared_ptr<Engine::Texture> RenderToTexture(const Engine::Camera& camera, int width, int height,
                                                          int antiAliasing);

  // The three below, for things in the world as a camera sees them.
  static Engine::Rect BoundsToScreenRect(const Engine::Camera& camera, const Engine::Box& bounds);
  static float BoundsToOrthographicSize(const Engine::Camera& camera, const Engine::Box& bounds);
  static float PointCollectionToOrthographicSize(const Engine::Camera& camera,
                                                 std::span<const Engine::Vec3> points,
                                                 Engine::Vec3& worldCenter, float pointRadius);

  // The upright rectangle around all points.
  static Engine::Rect BoundsToScreenRect(std::span<const Engine::Vec2> screenPoints);

  // The size at which a box, given by its corners, just fills the camera's part of the screen.
  static float BoundsToOrthographicSize(float orthographicSize, const Engine::Rect& pixelRect,
                                        std::span<const Engine::Vec2> screenCorners);

  // The size at which all points fit with a margin of pointRadius world units about each. The camera is then
  // to look at what lies under the centre of their screen rectangle.
  static float PointCollectionToOrthographicSize(float orthographicSize, Engine::Vec2 screenSize,
                                                 std::span<const Engine::Vec2> screenPoints,
                                                 float pointRadius);
};

}  // namespace Zelbrook::Utils::inline Extensions
