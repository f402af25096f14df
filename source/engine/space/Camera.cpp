/*
 * Converts positions between world, viewport and screen coordinates for an orthographic view, and
 * builds the matrix from the world to clip space. The screen versions go through the viewport
 * versions, which scale by `size` and the aspect ratio of the screen.
 */
#include "engine/space/Camera.h"

#include "engine/canvas/Canvases.h"
#include "engine/scene/World.h"

namespace Engine {

Camera* Camera::Main() {
  const auto last = std::find_if(Running().rbegin(), Running().rend(), std::mem_fn(&Camera::IsAlive));
  return last == Running().rend() ? nullptr : *last;
}

Rect Camera::PixelRect() const {
  // At least one pixel in each direction, so that Aspect and the conversions from pixels never
  // divide by zero.
  const Vec2 screen = glm::max(Self().GetWorld().Get<Canvases>().ScreenSize(), Vec2(1));
  return {0, 0, screen.x, screen.y};
}

float Camera::Aspect() const {
  const Rect screen = PixelRect();
  return screen.width / screen.height;
}

Vec3 Camera::WorldToViewport(Vec3 point) const {
  const Vec3 seen = glm::conjugate(Self().WorldRotation()) * (point - Self().WorldPosition());
  // With size 5 and an aspect ratio of 2, the visible area is 20 by 10 units. A point 5 units to
  // the right of the camera then gets x = 5 / 20 + 0.5 = 0.75.
  return {Vec2(seen) / (Vec2(Aspect(), 1) * (2 * size)) + 0.5f, seen.z};
}

Vec3 Camera::WorldToScreen(Vec3 point) const {
  return WorldToViewport(point) * Vec3(PixelRect().Size(), 1);
}

Vec3 Camera::ViewportToWorld(Vec3 point) const {
  const Vec3 seen((Vec2(point) - 0.5f) * Vec2(Aspect(), 1) * (2 * size), point.z);
  return Self().WorldPosition() + Self().WorldRotation() * seen;
}

Vec3 Camera::ScreenToWorld(Vec3 point) const {
  return ViewportToWorld(point / Vec3(PixelRect().Size(), 1));
}

Ray Camera::ViewportRay(Vec2 point) const {
  return {ViewportToWorld({point, 0}), Self().Forward()};
}

Ray Camera::ScreenRay(Vec2 pixels) const {
  return ViewportRay(pixels / PixelRect().Size());
}

Mat4 Camera::WorldToClipSpace(float aspect) const {
  // The visible area starts far behind the camera, which does no harm without perspective.
  constexpr float kNearest = -200, kFarthest = 400;
  const Vec3 middle = Self().WorldPosition() + Self().Forward() * ((kNearest + kFarthest) / 2);
  // Half the extent of the visible box, because the inverse maps it to the range from -1 to 1. In
  // depth this is 300 units around a middle that lies 100 units in front of the camera.
  const Vec3 reach(size * aspect, size, (kFarthest - kNearest) / 2);
  return glm::inverse(MakeTransform(middle, Self().WorldRotation(), reach));
}

}  // namespace Engine
