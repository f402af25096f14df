#pragma once

#include <span>

#include "engine/render/Texture.h"
#include "engine/space/Camera.h"

namespace Zelbrook::Utils::inline Extensions {

// Functions that render a picture with a camera, or compute how large the view of an orthographic camera must
// be to show certain objects. The calculation uses the objects' current positions on the screen. The
// orthographic size is half the height of the view in world units.
class CameraExtensions {
 public:
  // Returns a picture of what the camera sees, or null if there is no window. A width or height of 0 means
  // that of the screen.
  static std::shared_ptr<Engine::Texture> RenderToTexture(const Engine::Camera& camera, int width, int height,
                                                          int antiAliasing);

  // These variants take positions in the world. The other ones below take positions on the screen.
  static Engine::Rect BoundsToScreenRect(const Engine::Camera& camera, const Engine::Box& bounds);
  static float BoundsToOrthographicSize(const Engine::Camera& camera, const Engine::Box& bounds);
  static float PointCollectionToOrthographicSize(const Engine::Camera& camera,
                                                 std::span<const Engine::Vec3> points,
                                                 Engine::Vec3& worldCenter, float pointRadius);

  // Returns the bounding rectangle of the points.
  static Engine::Rect BoundsToScreenRect(std::span<const Engine::Vec2> screenPointsToEnclose);

  // Returns the orthographic size at which a box exactly fills the camera's part of the screen. The box is
  // given by the screen positions of its corners.
  static float BoundsToOrthographicSize(float orthographicSize, const Engine::Rect& pixelRect,
                                        std::span<const Engine::Vec2> screenCorners);

  // Returns the orthographic size at which all points are visible, with a margin of `pointRadius` world units
  // around each. For this, the camera must look at the centre of the points' bounding rectangle. Returns 5
  // for a single point, and 0 if there is none.
  static float PointCollectionToOrthographicSize(float orthographicSize, Engine::Vec2 screenSize,
                                                 std::span<const Engine::Vec2> screenPoints,
                                                 float pointRadius);
};

}  // namespace Zelbrook::Utils::inline Extensions
